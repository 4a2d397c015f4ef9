/*
 * Draws one colour as a radio button; the caller holds the choice and passes `selected` to each
 * square.
 */
import { clsx } from 'clsx';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/inputs/square_color.module.css';

/** A colour to choose; the chosen one has a border. */
export function SquareColor({
  color,
  name,
  selected,
  onSelected,
}: {
  color: string;
  /**
   * The only words a screen reader gets, as the box shows nothing but its colour.
   */
  name: string;
  selected: boolean;
  onSelected: () => void;
}) {
  return (
    <ButtonBase
      role="radio"
      aria-checked={selected}
      aria-label={name}
      onClick={onSelected}
      className={clsx(css.squareColor, selected && css.selected)}
    >
      <div className={css.box} style={{ backgroundColor: color }} />
    </ButtonBase>
  );
}
