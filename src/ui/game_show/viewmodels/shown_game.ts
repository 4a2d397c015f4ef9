import type { App } from '#/app/app';
import type { GameState, StoredGame } from '#/models/game_state';
import { getOrAddGame, isStored } from '#/modules/stored_game';
import { UpdateCurrentGameAction } from '#/store/current_game';

/** The game that the page is about. */
export const shownGame = ({ store }: App): GameState | null =>
  store.getState().currentGame.currentGame;

/**
 * The same with its row. A game of BGG gets one outside of the collection, which plays can refer to;
 * null when BGG does not answer.
 */
export async function getStoredGame(app: App): Promise<StoredGame | null> {
  const game = shownGame(app);
  return isStored(game) ? game : game && getOrAddGame(app, game.bggId ?? 0);
}

/** Applies the changes to the game on the page, and keeps all others that were made meanwhile. */
export function showChanges(app: App, changes: Partial<GameState>): void {
  const shown = shownGame(app);
  if (shown) app.store.dispatch(UpdateCurrentGameAction({ ...shown, ...changes }));
}
