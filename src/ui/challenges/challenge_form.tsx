/*
 * Wraps the steps of a challenge in a wizard screen that knows whether the form was touched,
 * whether it can be saved and what is still missing. The form and its starting state come from the
 * model, and the only state kept here is which step is open. After saving, the screen is popped.
 */
import { dequal } from 'dequal/lite';
import { useState } from 'react';
import { useApp } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { ChallengesNewModel } from '#/ui/challenges/viewmodels/challenges_new_container_view_model';
import { type Step, Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

type Props = {
  title: string;
  model: ChallengesNewModel;
  steps: readonly Step[];
};

/** The form for new challenges and for editing one. */
export function ChallengeForm({ title, model, steps }: Props) {
  const { navigator, texts } = useApp();
  const { form, before, save } = model;
  const [open, setOpen] = useState(0);
  const { isAddingChallenge } = form;
  const missing = getMissing(form);
  // The saving flag is copied from the form into the starting state before the comparison, so a
  // running save does not count as a change by the user. A form without an id is a new challenge
  // and gets the label for accepting it.
  return (
    <WizardScreen
      title={title}
      isBegun={!dequal({ ...before, isAddingChallenge }, form)}
      saveLabel={form.id === null ? 'accept_challenge' : 'save'}
      canSave={ChallengesNewState.isComplete(form)}
      isSaving={isAddingChallenge}
      save={save}
      onSaved={() => navigator.pop()}
      hint={missing && texts.text(missing)}
    >
      <Steps steps={steps} open={open} onOpened={setOpen} />
    </WizardScreen>
  );
}

/** The text for a missing choice, which keeps the form from being saved. */
function getMissing(form: ChallengesNewState): TextKey | undefined {
  // The first gap wins, so the user sees one hint at a time: with neither a goal nor a period, the
  // hint asks for the goal. The test for days comes after the one for the period, so both ends are
  // set by then.
  if (ChallengesNewState.lacksGames(form)) return 'no_games_for_challenge_msg';
  if (!ChallengesNewState.hasGoal(form)) return 'at_least_one_msg';
  if (form.periodStart === null || form.periodEnd === null) return 'choose_period_msg';
  if (ChallengesNewState.lacksDays(form)) return 'no_chosen_day_in_period_msg';
  return ChallengesNewState.hasFittingGames(form) ? undefined : 'choose_games_msg';
}
