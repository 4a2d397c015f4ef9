/*
 * Lets the user choose whom to compare, starting from the present choice. Closing the dialog
 * without an answer changes nothing, while an empty answer is still dispatched.
 */
import type { App } from '#/app/app';
import { LoadStatPlayersAddPlayerIdsAction } from '#/store/stat_players';
import { PlayersMultiSelectDialog } from '#/ui/widgets/players/players_multi_select_dialog';

export async function choosePlayers({ navigator, store }: App): Promise<void> {
  const selectedIds = store.getState().statPlayers.idPlayers;
  const players = await navigator.push(PlayersMultiSelectDialog, { selectedIds });
  if (players) store.dispatch(LoadStatPlayersAddPlayerIdsAction(players.map(({ id }) => id)));
}
