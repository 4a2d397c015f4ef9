import type { App } from '#/app/app';
import { loadCurrentGameByGameState } from '#/commons/current_game';
import type { GameState } from '#/models/game_state';

/** Opens the page of a game that is shown somewhere. */
export async function openGame(app: App, game: GameState): Promise<void> {
  await loadCurrentGameByGameState(app, game);
  void app.navigator.push('/game');
}
