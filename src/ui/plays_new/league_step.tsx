/*
 * Lists the leagues for which the play can count; a tap hands the whole choice to onLeague, which
 * decides what it means.
 */
import { useTexts } from '#/app/app';
import type {
  LeagueChoice,
  PlaysNewModel,
} from '#/ui/plays_new/viewmodels/plays_new_container_view_model';
import { Icon } from '#/ui/widgets/pictures/icon';
import { StepRow } from '#/ui/widgets/wizard/step_row';

export const LeagueStep = ({ leagues, onLeague }: Pick<PlaysNewModel, 'leagues' | 'onLeague'>) =>
  leagues.map(choice => (
    <LeagueItem key={choice.league.id} choice={choice} onTap={() => onLeague(choice)} />
  ));

function LeagueItem({ choice, onTap }: { choice: LeagueChoice; onTap: () => void }) {
  const texts = useTexts();
  const { league, selected, samePlayers, playsLeft } = choice;
  // The box is shown only when the players fit the league. Otherwise a warning takes its place,
  // and the subtitle offers to add the missing players instead of counting the plays left.
  const ticked = selected ? 'check_box' : 'check_box_outline_blank';
  return (
    <StepRow
      leading={<Icon name={samePlayers ? ticked : 'warning_amber'} />}
      title={league.name}
      subtitle={
        samePlayers
          ? texts.replaceText('league_plays_left', '%plays%', playsLeft)
          : `${texts.text('same_player_in_league')}. ${texts.text('want_to_add_them')}`
      }
      selected={selected}
      onTap={onTap}
    />
  );
}
