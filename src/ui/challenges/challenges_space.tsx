/*
 * Shows the running challenges as cards with their progress and a label about their days. It takes
 * its groups from the same view model class as the full list of challenges but uses neither the
 * toggle nor the player. A tap on a card opens that challenge, and the action for showing all
 * opens the challenges section.
 */
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { ChallengeState } from '#/models/challenge_state';
import { ResIcons } from '#/res/res_icons';
import { openChallenge } from '#/ui/challenges/open_challenge';
import { ChallengesContainerViewModel } from '#/ui/challenges/viewmodels/challenges_container_view_model';
import { openSection } from '#/ui/main/open_section';
import { CompetitionCard, CompetitionSpace } from '#/ui/widgets/competition/competition_space';
import { CircleProgressBackground } from '#/ui/widgets/decoration/circle_progress_background';
import { Typography } from '#/ui/widgets/elements/typography';

/** The challenges under way, with how far they are. */
export function ChallengesSpace() {
  const app = useApp();
  const color = useTheme().primary;
  const { groups } = useViewModel(ChallengesContainerViewModel);
  // The filter goes by status and ignores isShown, so running challenges appear here even when
  // their group is hidden in the list. While groups is null the result is undefined, so the space
  // gets no children rather than an empty array.
  const running = groups?.flatMap(group => (group.status === 'RUNNING' ? group.challenges : []));
  return (
    <CompetitionSpace
      title="challenges"
      icon={ResIcons.challenge}
      emptyMessage="no_active_challenges"
      onShowAll={() => openSection(app, 'CHALLENGES')}
    >
      {running?.map(challenge => (
        <CompetitionCard
          key={challenge.id}
          name={challenge.name}
          color={color}
          picture={<CircleProgressBackground percentage={challenge.percentage} color="inherit" />}
          onTap={() => openChallenge(app, challenge)}
        >
          <Typography variant="nano" component="span" noWrap>
            {ChallengeState.getLabelDiffDays(app.texts, challenge)}
          </Typography>
        </CompetitionCard>
      ))}
    </CompetitionSpace>
  );
}
