/*
 * Shows the form of a challenge whose type, games and players are already in the form of the view
 * model. The title and the description come from the template if there is one, and from the
 * challenge type otherwise. Players and games are only displayed here; the user can change the
 * name, the period and, for one type, the goal. The steps are info, period and, when there are
 * any, the games.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import * as types from '#/extensions/challenge_type';
import { noInfoIfIsEmpty } from '#/extensions/string';
import * as templates from '#/extensions/template_local_challenge';
import { ChallengesNewState } from '#/models/challenges_new_state';
import { ChallengeForm } from '#/ui/challenges/challenge_form';
import css from '#/ui/challenges/challenges_new_template_screen.module.css';
import { GoalFields } from '#/ui/challenges/goal_fields';
import { NameField } from '#/ui/challenges/name_field';
import { getPeriodText, PeriodStep } from '#/ui/challenges/period_step';
import { ChallengesNewContainerViewModel } from '#/ui/challenges/viewmodels/challenges_new_container_view_model';
import { Stack } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { LongList } from '#/ui/widgets/lists/long_list';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/** Creates a challenge of which a template has already chosen the most. */
export function ChallengesNewTemplateScreen() {
  const texts = useTexts();
  const model = useViewModel(ChallengesNewContainerViewModel);
  const { form } = model;
  const { templateLocalChallenge, challengeType, gamesSelected, playersSelected } = form;
  // Both texts are taken from the same source as a pair, so the title and the description cannot
  // come one from the template and one from the type.
  const [title, description] = templateLocalChallenge
    ? [
        templates.name(texts, templateLocalChallenge),
        templates.description(texts, templateLocalChallenge),
      ]
    : [types.name(texts, challengeType), types.description(texts, challengeType)];
  const period = {
    title: texts.text('period_challenge'),
    subtitle: getPeriodText(texts, form),
    content: <PeriodStep {...model} />,
  };
  // This step is built on each render but joins the list of steps only when a game is selected, so
  // a count of zero is not displayed. The rows have no tap handler, which keeps the selection as
  // it is.
  const games = {
    title: texts.text('games'),
    subtitle: texts.replaceText('count_games', '0', gamesSelected.length),
    content: (
      <LongList items={gamesSelected} rowHeight={48} rowKey={({ id }) => id}>
        {game => (
          <div className={css.game}>
            <BoardGameImage game={game} size={38} radius={6} />
            <Typography variant="normal" noWrap>
              {noInfoIfIsEmpty(texts, game.name)}
            </Typography>
          </div>
        )}
      </LongList>
    ),
  };
  // Goal fields appear for RECORD_PLAYS alone. For other types the description has to tell the
  // goal, since nothing on this page edits it.
  return (
    <ChallengeForm
      title={title}
      model={model}
      steps={[
        {
          title: texts.text('info'),
          subtitle: ChallengesNewState.subTitle(texts, form),
          content: (
            <Stack spacing={2}>
              <Typography variant="normal" component="p" align="center">
                {description}
              </Typography>
              {playersSelected.map(player => (
                <div key={player.id} className={css.player}>
                  <PlayerAvatar player={player} size={36} />
                  <Typography variant="headline5" noWrap>
                    {noInfoIfIsEmpty(texts, player.name)}
                  </Typography>
                </div>
              ))}
              <NameField {...model} />
              {challengeType === 'RECORD_PLAYS' && <GoalFields {...model} />}
            </Stack>
          ),
        },
        period,
        ...(gamesSelected.length > 0 ? [games] : []),
      ]}
    />
  );
}
