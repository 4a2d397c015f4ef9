import type { Contender } from '#/statistics/standings';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { TeamAvatar } from '#/ui/widgets/players/grouped_avatars';

type Props = Contender & { size: number };

/** The avatar of a player, or of a whole team. */
export const StandingAvatar = ({ result, team, size }: Props) =>
  team ? (
    <TeamAvatar team={team} size={size} />
  ) : (
    <PlayerAvatar player={result.player} size={size} />
  );
