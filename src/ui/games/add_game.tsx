import type { App } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { addToCollection } from '#/commons/new_game';
import type { EditCollection } from '#/models/edit_collection';
import type { StoredGame } from '#/modules/stored_game';
import { LoadCurrentGameAction } from '#/store/current_game';
import { GamesDialog } from '#/ui/widgets/dialog/games_dialog';
import { NewGameDialog } from '#/ui/widgets/dialog/new_game_dialog';

/** Finds a game by its name, here or on BGG, and puts it into the collection. */
export async function addGame(app: App): Promise<void> {
  const { navigator, store, texts } = app;
  const game = await navigator.push<StoredGame>(<GamesDialog searchInBGG />);
  if (!game) return;
  if (game.visible) {
    // It was there before, or was just created by hand: its page has whatever is left to say.
    store.dispatch(LoadCurrentGameAction({ game, useBreadcrumbs: false }));
    navigator.push('/game');
    return;
  }
  const collection = await navigator.push<EditCollection>(<NewGameDialog game={game} />);
  if (!collection) return;
  await addToCollection(app, game, collection);
  showSnackbar(app, texts.text('game_added_to_your_collection'));
}
