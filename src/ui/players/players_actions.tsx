/*
 * Puts one entry in the menu of the players section, which clears out the players without plays.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { PlayersActionsViewModel } from '#/ui/players/viewmodels/players_actions_view_model';
import { deleteEmpty } from '#/ui/widgets/dialog/delete_empty';
import { CustomPopupMenu } from '#/ui/widgets/frames/custom_popup_menu';

export function PlayersActions() {
  const app = useApp();
  const { findEmptyPlayers, deletePlayers } = useViewModel(PlayersActionsViewModel);
  // The ids are looked up first, so that deleteEmpty gets their number and the deletion covers
  // exactly the players that were counted.
  const clean = async () => {
    const ids = await findEmptyPlayers();
    await deleteEmpty(app, 'delete_empty_players', ids.length, () => deletePlayers(ids));
  };
  return (
    <CustomPopupMenu items={[{ title: app.texts.text('delete_empty_players'), run: clean }]} />
  );
}
