/*
 * Draws one row as a single button, in one of two kinds. With `selected` true or false it is a
 * checkbox with a box in front; undefined leaves a plain button. The row keeps no state: the tick
 * changes when the caller passes another `selected` after `onTap`.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/lists/selectable_row.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  /** Without it the row is not to be ticked but to be chosen. */
  selected?: boolean;
  leading?: ReactNode;
  title: string;
  /**
   * An empty subtitle takes up no line, just like a missing one.
   */
  subtitle?: string;
  trailing?: ReactNode;
  onTap: () => void;
};

/** One of the things that a dialog offers, large enough for a thumb. */
export const SelectableRow = ({ selected, leading, title, subtitle, trailing, onTap }: Props) => (
  <ListItemButton
    {...(selected === undefined ? {} : { role: 'checkbox', 'aria-checked': selected })}
    onClick={onTap}
    className={css.row}
  >
    {selected !== undefined && <SelectionBox selected={selected} />}
    {leading}
    <div className="texts">
      <Typography variant="headline5" component="div" className={clsx('twoLines', css.title)}>
        {title}
      </Typography>
      {subtitle && (
        <Typography variant="small" component="div" className="twoLines">
          {subtitle}
        </Typography>
      )}
    </div>
    {trailing}
  </ListItemButton>
);

/**
 * Only shows the state to the eye; `aria-checked` on the row tells it to screen readers.
 */
const SelectionBox = ({ selected }: { selected: boolean }) => (
  <div className={clsx(css.tick, selected && css.ticked)}>
    {selected && <Icon name="check" size={20} />}
  </div>
);
