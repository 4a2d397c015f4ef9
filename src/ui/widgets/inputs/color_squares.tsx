import { useTexts } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/inputs/color_squares.module.css';

type Props = {
  /** The name for screen readers. */
  label: string;
  colors: readonly (readonly [name: TextKey, color: string])[];
  /** The position of the chosen one, which has a border; -1 when it is not among them. */
  selected: number;
  onSelected: (position: number) => void;
};

/** Colours to choose from. */
export function ColorSquares({ label, colors, selected, onSelected }: Props) {
  const texts = useTexts();
  return (
    <div role="radiogroup" aria-label={label} className={css.colors}>
      {colors.map(([name, color], position) => (
        <ButtonBase
          key={color}
          role="radio"
          aria-checked={position === selected}
          aria-label={texts.text(name)}
          onClick={() => onSelected(position)}
        >
          <div className={css.color} style={{ backgroundColor: color }} />
        </ButtonBase>
      ))}
    </div>
  );
}
