import type { App } from '#/app/app';
import { CommonsViewModel } from '#/commons/commons_view_model';
import type { GameState } from '#/models/game_state';

/** Opens the page of a game that is shown somewhere. */
export async function openGame(app: App, game: GameState): Promise<void> {
  await CommonsViewModel.loadCurrentGameByGameState(app, game);
  void app.navigator.push('/game');
}
