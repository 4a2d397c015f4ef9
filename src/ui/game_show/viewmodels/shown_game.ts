import type { App } from '#/app/app';
import { GameState } from '#/models/game_state';
import { UpdateCurrentGameAction } from '#/store/current_game';

/** The game whose page is open. */
export const shownGame = ({ store }: App): GameState | null =>
  store.getState().currentGame.currentGame;

/** Answers may come when the page shows another game by now. */
export function isShown(app: App, game: GameState): boolean {
  const shown = shownGame(app);
  if (!shown) return false;
  // A game of BGG gets its row only when it is added to the log.
  return GameState.hasBggId(game) ? shown.bggId === game.bggId : shown.id === game.id;
}

/** Puts what has changed of a game onto its page, and leaves alone what others changed meanwhile. */
export function showChanges(app: App, game: GameState, changes: Partial<GameState>): void {
  const shown = shownGame(app);
  if (shown && isShown(app, game)) {
    app.store.dispatch(UpdateCurrentGameAction({ ...shown, ...changes }));
  }
}
