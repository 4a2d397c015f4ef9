import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import { hasResults } from '#/statistics/standings';
import { FinalScoringContainerViewModel } from '#/ui/final_scoring/viewmodels/final_scoring_container_view_model';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/**
 * Opens the score sheet of the page's play. If the user has changed it and leaves without taking over the
 * totals, a dialog asks whether the play should have them.
 */
export async function openFinalScoring(app: App): Promise<void> {
  const { navigator, store, texts } = app;
  const { onLoad, hasChanges, onSaveInPlay } = FinalScoringContainerViewModel.operations(app);
  const isWanted = stillHere(app);
  await onLoad();
  if (!isWanted()) return;
  const opened = store.getState().currentPlay.finalScorings;
  await navigator.push('/final-scoring');
  // The user has left the play as well.
  if (!isWanted()) return;
  const { play, finalScorings } = store.getState().currentPlay;
  // Points that were entered before a restart may not have been taken over into the play.
  if (finalScorings === opened && play && hasResults(play)) return;
  if (!(await hasChanges())) return;
  const takesOver = await navigator.push(SimpleAlertDialog, {
    icon: 'save',
    title: texts.text('final_scoring_changed'),
    message: texts.text('final_scoring_changed_message'),
  });
  if (takesOver) await onSaveInPlay();
}
