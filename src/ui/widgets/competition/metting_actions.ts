/*
 * Runs two actions of a game night that need an answer from the user first: logging a play and
 * finishing the night. The dialog comes first, and the operation is called only if it returns a
 * game or a yes.
 */
import type { App } from '#/app/app';
import type { MettingState } from '#/models/metting_state';
import { openCreatedPlay } from '#/ui/widgets/competition/open_created_play';
import type { MettingOperations } from '#/ui/widgets/competition/viewmodels/metting_operations';
import { GamesDialog, SimpleAlertDialog } from '#/ui/widgets/dialog/late_dialogs';

/** Asks only for the game: who plays and where, the game night knows. Then the play opens. */
export async function logMettingPlay(
  app: App,
  { createMettingPlay }: Pick<MettingOperations, 'createMettingPlay'>,
  metting: MettingState,
): Promise<void> {
  const { navigator, texts } = app;
  const game = await navigator.push(GamesDialog, {
    searchInBGG: true,
    subGames: metting.games,
    topMessageOnSubGames: texts.text('metting_games_msg'),
    textAction: texts.text('create_play_from_0'),
    // Leads to the form for a new play with this game night but no game. `replace` puts that page
    // where the dialog was.
    clickAction: () => void navigator.replace('/new-play', { game: null, metting }),
  });
  // The creation is passed as a function because `openCreatedPlay` calls `stillHere` before it
  // starts it.
  if (game) await openCreatedPlay(app, () => createMettingPlay(metting, game));
}

export async function askToFinishMetting(
  { navigator, texts }: App,
  { finishMetting }: Pick<MettingOperations, 'finishMetting'>,
  metting: MettingState,
): Promise<void> {
  const isOver = await navigator.push(SimpleAlertDialog, {
    icon: 'checklist',
    title: texts.text('finish'),
    message: texts.text('finish_metting_msg'),
  });
  if (isOver) await finishMetting(metting);
}
