import { byName } from '#/extensions/list';
import type { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';

/** The players and teams of a play, for the form of a new play and for its page. */
export type Lineup = Readonly<{
  useTeams: boolean;
  players: readonly PlayerState[];
  teams: readonly TeamState[];
}>;

/** How many teams there can be. */
export const TEAMS = 8;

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

/**
 * The teams keep what else was known of them `before`. Without teams everybody is in one, which is
 * what a cooperative game needs that is chosen later.
 */
export function toLineup(seats: readonly Seat[], useTeams: boolean, before: Lineup): Lineup {
  const players = seats.map(({ player }) => player);
  if (!useTeams)
    return { useTeams, players, teams: [{ team: 1, players, winner: null, score: null }] };
  const numbers = [...new Set(seats.map(({ team }) => team))].sort((a, b) => a - b);
  return {
    useTeams,
    players,
    teams: numbers.map(team => ({
      ...(before.teams.find(known => known.team === team) ?? { team, winner: null, score: null }),
      players: seats.filter(seat => seat.team === team).map(({ player }) => player),
    })),
  };
}

/** New players sit down in the given team. */
export const addSeats = (
  seats: readonly Seat[],
  players: readonly PlayerState[],
  team: number,
): Seat[] => [...seats, ...players.map(player => ({ player, team }))].sort(bySeatName);

/** An automa plays against everybody, so it belongs to no team. */
export const seatsInTeams = (seats: readonly Seat[]): Seat[] =>
  seats.filter(({ player }) => !player.isAutoma);

/**
 * The first arrangement when teams are turned on: all players are in teams of their own and keep their scores
 * until the user moves them together. In a cooperative game, all are in one team.
 */
export function seatsForTeams(seats: readonly Seat[], cooperative: boolean): readonly Seat[] {
  const isDivided = new Set(seats.map(({ team }) => team)).size > 1;
  if (cooperative || isDivided) return seats;
  const order = seatsInTeams(seats);
  return seats.map(seat => ({ ...seat, team: (Math.max(order.indexOf(seat), 0) % TEAMS) + 1 }));
}

/** Whether the same people play, and in the same teams if there are any. */
export function isSameLineup(a: Lineup, b: Lineup): boolean {
  const teamsOf = (lineup: Lineup) =>
    toSeats(lineup)
      .map(({ player, team }) => `${player.id} ${lineup.useTeams ? team : ''}`)
      .sort()
      .join();
  return a.useTeams === b.useTeams && teamsOf(a) === teamsOf(b);
}

/** By name; those who have none come last. */
const bySeatName = ({ player: a }: Seat, { player: b }: Seat): number =>
  Number(isNameless(a)) - Number(isNameless(b)) || byName(a, b);

const isNameless = ({ isAnonymous, isAutoma }: PlayerState) => isAnonymous || isAutoma;

/** The players without a seat. A player who is listed twice needs two seats. */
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
