import type { App } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import type { GameShowModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';

/** Opens the form of a new play of the game. The way back from it leads here again. */
export async function logPlay(app: App, model: GameShowModel): Promise<void> {
  if (await model.logPlay()) return;
  showSnackbar(app, app.texts.text('bgg_no_answer'), { error: true });
}
