import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ResColors } from '#/res/res_colors';
import css from '#/ui/preferences/theme_color_dialog.module.css';
import { ThemeColorDialogViewModel } from '#/ui/preferences/viewmodels/theme_dialog_view_model';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { SquareColor } from '#/ui/widgets/inputs/square_color';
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
      <div role="radiogroup" aria-label={title} className={css.colors}>
        {names.map((name, index) => (
          <SquareColor
            key={name}
            color={ResColors.getThemeColor(index)[500]}
            name={texts.text(name)}
            selected={index === appIndexColorTheme}
            onSelected={() => setColor(index)}
          />
        ))}
      </div>
    </ScaffoldDialog>
  );
}
