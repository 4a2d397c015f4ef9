import type { ReactNode } from 'react';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/wizard/step_row.module.css';

type Props = {
  leading: ReactNode;
  title: string;
  subtitle?: string;
  selected?: boolean;
  /** The meaning of the tick, for screen readers. */
  description?: string;
  /** Without it the row is only to be read. */
  onTap?: () => void;
};

/** One of the things that have been chosen, or can be, which a tap ticks. */
export function StepRow({ leading, title, subtitle, selected, description, onTap }: Props) {
  const content = (
    <>
      {leading}
      <div className={css.words}>
        <Typography variant="headline5" component="div" noWrap>
          {title}
        </Typography>
        {subtitle && (
          <Typography variant="small" component="div" className="twoLines">
            {subtitle}
          </Typography>
        )}
      </div>
    </>
  );

  if (!onTap) return <div className={css.row}>{content}</div>;
  return (
    <ButtonBase
      role="checkbox"
      aria-checked={selected}
      aria-description={description}
      onClick={onTap}
      className={css.row}
    >
      {content}
    </ButtonBase>
  );
}
