/*
 * Adapts a team to the common result row by adding the team's avatar, the names of its players and
 * its own reading of the score, while the taps and the standing pass through unchanged.
 */
import { useTexts } from '#/app/app';
import type { TeamState } from '#/models/team_state';
import type { Standing } from '#/statistics/standings';
import { ResultItem, type ResultTaps } from '#/ui/plays_show/result_item';
import { TeamAvatar } from '#/ui/widgets/players/grouped_avatars';
import { namesOf } from '#/ui/widgets/players/team_names';

type Props = ResultTaps & { standing: Standing; team: TeamState; hasPlace: boolean };

/** How one team did. */
export function TeamShowItem({ team, ...props }: Props) {
  const texts = useTexts();
  // Turns 0 into null below, so such a team shows the dialpad, while 12 stays 12.
  const { score } = props.standing.result;
  return (
    <ResultItem
      {...props}
      // Teams without points are often stored with 0.
      score={score || null}
      avatar={<TeamAvatar team={team} size={48} />}
    >
      <span className="small twoLines">{namesOf(texts, team)}</span>
    </ResultItem>
  );
}
