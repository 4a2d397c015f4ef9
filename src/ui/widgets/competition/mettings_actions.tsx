/*
 * Renders a popup menu with a single entry, which opens the dialog that explains the points and
 * carries the same text as its label.
 */
import { useApp } from '#/app/app';
import { ComplexGamesDialog } from '#/ui/widgets/competition/complex_games_dialog';
import { CustomPopupMenu } from '#/ui/widgets/frames/custom_popup_menu';

/** Beside standings: how their points come about. */
export function MettingsActions() {
  const { navigator, texts } = useApp();
  const title = texts.text('show_category_mettings');
  return (
    <CustomPopupMenu items={[{ title, run: () => void navigator.push(ComplexGamesDialog) }]} />
  );
}
