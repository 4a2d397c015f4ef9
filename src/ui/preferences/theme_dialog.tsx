/*
 * Lets the user choose between a light, a dark and the system's theme. A tap sets the theme
 * through the view model and closes the dialog.
 */
import { useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import type { AppTheme } from '#/models/enumerations';
import { ThemeDialogViewModel } from '#/ui/preferences/viewmodels/theme_dialog_view_model';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { ChoiceList } from '#/ui/widgets/inputs/choice_list';
import { Icon } from '#/ui/widgets/pictures/icon';

export function ThemeDialog() {
  const { texts } = useApp();
  const { appTheme, setTheme } = useViewModel(ThemeDialogViewModel);
  const close = useClose();
  // The annotation ties each code to AppTheme, so a misspelt one fails to compile; `select` relies
  // on that type. The labels are read on each render and follow the current texts.
  const choices: readonly (readonly [AppTheme, string])[] = [
    ['LIGHT', texts.text('theme_light')],
    ['DARK', texts.text('theme_dark')],
    ['SYSTEM', texts.text('theme_system')],
  ];
  const select = (theme: AppTheme) => {
    setTheme(theme);
    close();
  };
  return (
    <ScaffoldDialog
      badge={<Icon name="brush" size={60} />}
      title={texts.text('select_theme')}
      actions={[{ text: 'cancel' }]}
    >
      <ChoiceList choices={choices} selected={appTheme} onSelected={select} />
    </ScaffoldDialog>
  );
}
