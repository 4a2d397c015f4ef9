import type { App } from '#/app/app';
import { FinalScoringContainerViewModel } from '#/ui/final_scoring/viewmodels/final_scoring_container_view_model';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/**
 * Opens the score sheet of the open play. After it, however the user left it, the play can take its
 * totals over.
 */
export async function openFinalScoring(app: App): Promise<void> {
  const { navigator, store, texts } = app;
  const pageId = navigator.stack.at(-1)?.id;
  const playId = store.getState().currentPlay.play?.id;
  await navigator.push('/final-scoring');
  const { hasChanges, onSaveInPlay } = FinalScoringContainerViewModel.operations(app);
  if (!(await hasChanges())) return;
  // Who went back further has left the play as well.
  if (navigator.stack.at(-1)?.id !== pageId) return;
  if (store.getState().currentPlay.play?.id !== playId) return;
  const takesOver = await navigator.push(SimpleAlertDialog, {
    icon: 'save',
    title: texts.text('final_scoring_changed'),
    message: texts.text('final_scoring_changed_message'),
  });
  if (takesOver) await onSaveInPlay();
}
