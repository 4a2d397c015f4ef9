import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ResColors } from '#/res/res_colors';
import { ThemeColorDialogViewModel } from '#/ui/preferences/viewmodels/theme_dialog_view_model';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { ColorSquares } from '#/ui/widgets/inputs/color_squares';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The names of the theme colours, in their order. */
const names: readonly TextKey[] = [
  'blue',
  'amber',
  'red',
  'green',
  'orange',
  'teal',
  'cyan',
  'indigo',
  'pink',
  'purple',
];

/** It stays open, so that colours can be tried: the whole application shows them at once. */
export function ThemeColorDialog() {
  const { texts } = useApp();
  const { appIndexColorTheme, setColor } = useViewModel(ThemeColorDialogViewModel);
  const title = texts.text('select_theme_primary_color');
  return (
    <ScaffoldDialog
      badge={<Icon name="brush" size={60} />}
      title={title}
      actions={[{ text: 'ok' }]}
    >
      <ColorSquares
        label={title}
        colors={names.map((name, index) => [name, ResColors.getThemeColor(index)[500]])}
        selected={appIndexColorTheme}
        onSelected={setColor}
      />
    </ScaffoldDialog>
  );
}
