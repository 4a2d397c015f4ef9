/*
 * Shows the unfinished leagues as small cards, each with a circle for its progress. It reads the
 * same view model as the full list, and so differs from it only by leaving out what is completed.
 * A card opens its league, while the space as a whole leads to the full section.
 */
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { ResIcons } from '#/res/res_icons';
import { openLeague } from '#/ui/leagues/open_league';
import { LeaguesContainerViewModel } from '#/ui/leagues/viewmodels/leagues_container_view_model';
import { openSection } from '#/ui/main/open_section';
import { CompetitionCard, CompetitionSpace } from '#/ui/widgets/competition/competition_space';
import { CircleProgressBackground } from '#/ui/widgets/decoration/circle_progress_background';

/** The leagues under way, with how far they have come. */
export function LeaguesSpace() {
  const app = useApp();
  const color = useTheme().primary;
  const { leagues } = useViewModel(LeaguesContainerViewModel);
  // While leagues is null this stays undefined, so CompetitionSpace gets no children at all
  // instead of an empty array.
  const underWay = leagues?.filter(({ completed }) => !completed);
  return (
    <CompetitionSpace
      title="leagues"
      icon={ResIcons.league}
      emptyMessage="no_active_leagues"
      onShowAll={() => openSection(app, 'LEAGUES')}
    >
      {underWay?.map(league => (
        <CompetitionCard
          key={league.id}
          name={league.name}
          color={color}
          picture={<CircleProgressBackground percentage={league.percentage} color="inherit" />}
          onTap={() => openLeague(app, league)}
        />
      ))}
    </CompetitionSpace>
  );
}
