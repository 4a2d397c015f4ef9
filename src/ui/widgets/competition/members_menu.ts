/*
 * Builds the menu entries that change who and what belongs to a competition, edit it or delete it.
 * Each handler first gets an answer from the user where one is needed and then calls one of the
 * operations given by the caller; nothing is stored here. The two selection handlers are returned
 * beside the entries, so that the same dialogs can be opened from other places on the page.
 */
import type { App } from '#/app/app';
import type { StoredGame } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';
import { askToDeleteFromPlays } from '#/ui/widgets/dialog/ask_to_delete';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { GamesMultiSelectDialog } from '#/ui/widgets/games/games_multi_select_dialog';
import { PlayersMultiSelectDialog } from '#/ui/widgets/players/players_multi_select_dialog';

type Competition = Readonly<{
  id: number;
  name: string;
  games: readonly StoredGame[];
  players: readonly PlayerState[];
}>;

type Operations = Readonly<{
  setGames: (games: readonly StoredGame[]) => Promise<unknown>;
  setPlayers: (players: readonly PlayerState[]) => Promise<unknown>;
  edit: () => void;
  remove: () => Promise<unknown>;
}>;

/** The last entries in the menus of leagues and game nights. An empty list offers the first two as well. */
export function membersMenu(
  app: App,
  link: 'leagueId' | 'mettingId',
  competition: Competition,
  operations: Operations,
) {
  const { navigator, texts } = app;
  const { games, players } = competition;
  const onAddGames = async () => {
    const selectedIds = games.map(({ id }) => id);
    const chosen = await navigator.push(GamesMultiSelectDialog, { selectedIds, searchInBGG: true });
    // A dialog closed without a result changes nothing. An empty array is truthy, however, so a
    // selection with nothing in it is passed to `setGames` as well. The same holds for the players
    // below.
    if (chosen) await operations.setGames(chosen);
  };
  const onAddPlayers = async () => {
    const selectedIds = players.map(({ id }) => id);
    const chosen = await navigator.push(PlayersMultiSelectDialog, { selectedIds });
    if (chosen) await operations.setPlayers(chosen);
  };
  const remove = async () => {
    // Nothing is deleted unless the user agrees. The page is then closed at once, without waiting
    // for `remove` to finish, so it does not stay open on something that is being deleted.
    if (!(await askToDeleteFromPlays(app, link, competition))) return;
    void operations.remove();
    navigator.pop();
  };
  const items: readonly AnimatedButtonContent[] = [
    { label: texts.text('select_games'), icon: 'extension', onPressed: onAddGames },
    { label: texts.text('select_players'), icon: 'groups', onPressed: onAddPlayers },
    { label: texts.text('edit'), icon: 'edit', onPressed: operations.edit },
    { label: texts.text('delete'), icon: 'delete', onPressed: remove },
  ];
  return { items, onAddGames, onAddPlayers };
}
