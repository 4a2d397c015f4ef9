import type { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import type { Draft } from '#/models/repository/record';
import type { Lineup } from '#/ui/widgets/players/viewmodels/seats';

type Seat = Readonly<{ player: PlayerState; team: number | null }>;

/**
 * The results of a play in which others take part now, or in other teams. Who stays keeps his own,
 * and with its id all that is stored for it. Newcomers have no id yet.
 */
export function changeLineup(
  results: readonly PlayersPlaysState[],
  { useTeams, players, teams }: Lineup,
): Draft<PlayersPlaysState>[] {
  const seats: Seat[] = useTeams
    ? teams.flatMap(({ team, players }) => players.map(player => ({ player, team })))
    : players.map(player => ({ player, team: null }));
  const free = new Set(results);
  const take = (isMeant: (result: PlayersPlaysState) => boolean) => {
    const found = [...free].find(isMeant);
    if (found) free.delete(found);
    return found;
  };
  // The anonymous player may sit there several times: the one who stays in a team is found first.
  const stayed = seats.map(({ player, team }) =>
    take(result => result.player.id === player.id && result.team === team),
  );
  const own = seats.map(
    ({ player }, index) => stayed[index] ?? take(result => result.player.id === player.id),
  );
  let lastSeat = Math.max(0, ...results.map(({ seatOrder }) => seatOrder ?? 0));

  return seats.map(({ player, team }, index): Draft<PlayersPlaysState> => {
    const result = own[index];
    if (result && result === stayed[index]) return result;
    // A team has one result, which stands in each of its rows.
    const isTeammate = (_: unknown, other: number) => team !== null && seats[other]?.team === team;
    if (result) {
      const { score, winner } = stayed.filter(isTeammate).find(Boolean) ?? result;
      return { ...result, team, score, winner };
    }
    const teammate = own.filter(isTeammate).find(Boolean);
    if (teammate) return { ...teammate, id: null, player, team };
    lastSeat += 1;
    return { ...noResult, player, team, seatOrder: lastSeat };
  });
}

const noResult = { id: null, score: null, winner: null, startPlayer: null, color: null };
