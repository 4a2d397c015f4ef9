import { useTexts } from '#/app/app';
import { toColor } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ResColors } from '#/res/res_colors';
import css from '#/ui/widgets/inputs/color_choice.module.css';
import { SquareColor } from '#/ui/widgets/inputs/square_color';

/** The names of `ResColors.getColors`, in their order. */
const names: readonly TextKey[] = [
  'amber',
  'red',
  'green',
  'orange',
  'blue',
  'teal',
  'grey',
  'cyan',
  'brown',
  'indigo',
  'purple',
  'pink',
  'deep_purple',
  'deep_orange',
  'lime',
];

type Props = {
  /** As the database keeps it. Imported players may have one that is not on offer. */
  color: string | null;
  onChanged: (color: string) => void;
};

/** The colours that players and locations can have. */
export function ColorChoice({ color, onChanged }: Props) {
  const texts = useTexts();
  return (
    <div role="radiogroup" aria-label={texts.text('color')} className={css.colorChoice}>
      {ResColors.getColors().map((each, index) => (
        <SquareColor
          key={each}
          color={toColor(each) ?? ''}
          name={texts.text(names[index] ?? 'color')}
          selected={each === color}
          onSelected={() => onChanged(each)}
        />
      ))}
    </div>
  );
}
