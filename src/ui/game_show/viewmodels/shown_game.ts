import type { App } from '#/app/app';
import type { GameState } from '#/models/game_state';
import { UpdateCurrentGameAction } from '#/store/current_game';

/** The game that the page is about. */
export const shownGame = ({ store }: App): GameState | null =>
  store.getState().currentGame.currentGame;

/** Puts what has changed of the game onto its page, and leaves alone what others changed meanwhile. */
export function showChanges(app: App, changes: Partial<GameState>): void {
  const shown = shownGame(app);
  if (shown) app.store.dispatch(UpdateCurrentGameAction({ ...shown, ...changes }));
}
