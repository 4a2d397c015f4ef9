import { useTexts } from '#/app/app';
import { toColor } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ResColors } from '#/res/res_colors';
import { ColorSquares } from '#/ui/widgets/inputs/color_squares';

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
  const colors = ResColors.getColors();
  return (
    <ColorSquares
      label={texts.text('color')}
      colors={colors.map((each, index) => [names[index] ?? 'color', toColor(each) ?? ''])}
      selected={colors.indexOf(color ?? '')}
      onSelected={index => onChanged(colors[index] ?? '')}
    />
  );
}
