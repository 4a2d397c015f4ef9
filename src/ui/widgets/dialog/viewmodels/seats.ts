import type { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';
import { byName } from '#/ui/widgets/dialog/viewmodels/named_items';

/** Who plays, as the form of a new play and the page of a play keep it. */
export type Lineup = Readonly<{
  useTeams: boolean;
  players: readonly PlayerState[];
  teams: readonly TeamState[];
}>;

/**
 * A place at the table. The anonymous player and the automa may have several. Each has a team even
 * while the play is not in teams, for when it is.
 */
export type Seat = Readonly<{ player: PlayerState; team: number }>;

export function toSeats({ players, teams }: Lineup): Seat[] {
  const places = teams.flatMap(({ team, players }) => players.map(({ id }) => ({ id, team })));
  return players.map(player => {
    const index = places.findIndex(({ id }) => id === player.id);
    const [place] = index < 0 ? [] : places.splice(index, 1);
    return { player, team: place?.team ?? 1 };
  });
}

/** The teams keep what else was known of them `before`. */
export function toLineup(seats: readonly Seat[], useTeams: boolean, before: Lineup): Lineup {
  const numbers = [...new Set(seats.map(({ team }) => team))].sort((a, b) => a - b);
  return {
    useTeams,
    players: seats.map(({ player }) => player),
    teams: numbers.map(team => ({
      ...(before.teams.find(known => known.team === team) ?? { team, winner: null, score: null }),
      players: seats.filter(seat => seat.team === team).map(({ player }) => player),
    })),
  };
}

/** By name; those who have none come last. */
export const bySeatName = ({ player: a }: Seat, { player: b }: Seat): number =>
  Number(isNameless(a)) - Number(isNameless(b)) || byName(a, b);

const isNameless = ({ isAnonymous, isAutoma }: PlayerState) => isAnonymous || isAutoma;

/** Those who do not sit there yet. Who is named twice needs two seats. */
export function missingPlayers(
  seats: readonly Seat[],
  players: readonly PlayerState[],
): PlayerState[] {
  const present = seats.map(({ player }) => player.id);
  return players.filter(({ id }) => {
    const index = present.indexOf(id);
    if (index >= 0) present.splice(index, 1);
    return index < 0;
  });
}
