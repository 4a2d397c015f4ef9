/*
 * Takes the challenge from its view model and hands it, together with a menu, to the container
 * that draws the page. Deleting first waits for the user's answer, while editing goes straight to
 * the view model.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { ChallengeState } from '#/models/challenge_state';
import { ChallengeShowContainer } from '#/ui/challenges/challenge_show_container';
import { ChallengeShowContainerViewModel } from '#/ui/challenges/viewmodels/challenge_show_container_view_model';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { showRecordItem } from '#/ui/widgets/dialog/show_text';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';

/** The page of one challenge, with the menu of what can be done. */
export function ChallengeShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(ChallengeShowContainerViewModel);
  const { challenge, test } = model;
  // The hooks have already run at this point, so leaving early does not change their order between
  // renders.
  if (!challenge) return null;

  const deleteChallenge = async () => {
    const { name } = challenge;
    if (!(await askToDelete(app, 'delete_challenge', 'delete_challenge_msg', name))) return;
    // The deletion is not awaited, so the page is popped without waiting for it to finish.
    void model.deleteChallenge(challenge);
    navigator.pop();
  };
  // The record item comes first and exists only when the model has a truthy test; otherwise the
  // menu holds just delete and edit.
  const menu: readonly AnimatedButtonContent[] = [
    ...(test ? [showRecordItem(app, () => ChallengeState.toString(challenge))] : []),
    { label: texts.text('delete'), icon: 'delete', onPressed: deleteChallenge },
    { label: texts.text('edit'), icon: 'edit', onPressed: model.edit },
  ];
  return <ChallengeShowContainer challenge={challenge} model={model} menu={menu} />;
}

ChallengeShowScreen.reads = ChallengeShowContainerViewModel.reads;
