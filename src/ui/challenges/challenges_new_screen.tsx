/*
 * Lays out the form of a freely chosen challenge in three steps: info with name and goal, period,
 * and filters. One view model holds the form and is spread into the content of each step, so the
 * fields report their changes to the same place. The subtitles are worked out from that form on
 * each render and therefore sum up the current choices.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { ChallengesNewState } from '#/models/challenges_new_state';
import { ChallengeForm } from '#/ui/challenges/challenge_form';
import { FiltersStep, getGamesText, getPlayersText } from '#/ui/challenges/filters_step';
import { GoalFields } from '#/ui/challenges/goal_fields';
import { NameField } from '#/ui/challenges/name_field';
import { getPeriodText, PeriodStep } from '#/ui/challenges/period_step';
import { ChallengesNewContainerViewModel } from '#/ui/challenges/viewmodels/challenges_new_container_view_model';
import { Stack } from '#/ui/widgets/elements/box';

/** Creates or edits a challenge. */
export function ChallengesNewScreen() {
  const texts = useTexts();
  const model = useViewModel(ChallengesNewContainerViewModel);
  // A null id marks a challenge that is being created; another id gives the page its edit title.
  const { form } = model;
  return (
    <ChallengeForm
      title={texts.text(form.id === null ? 'new_challenge' : 'edit')}
      model={model}
      steps={[
        {
          title: texts.text('info'),
          subtitle: ChallengesNewState.subTitle(texts, form),
          content: (
            <Stack spacing={2}>
              <NameField {...model} />
              <GoalFields {...model} />
            </Stack>
          ),
        },
        {
          title: texts.text('period_challenge'),
          subtitle: getPeriodText(texts, form),
          content: <PeriodStep {...model} />,
        },
        {
          title: texts.text('filter'),
          subtitle: `${getGamesText(texts, form)} | ${getPlayersText(texts, form)}`,
          content: <FiltersStep {...model} />,
        },
      ]}
    />
  );
}
