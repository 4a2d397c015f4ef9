import type { CalculateWinner } from '#/models/enumerations';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { groupByPosition, type Positioned, withPositions } from '#/statistics/positions';

type PlayerPosition = Positioned<PlayersPlaysState>;

/** The fields that decide a player's place, in a play as in a campaign. */
type Result = Readonly<{ winner: boolean | null; score: number | null }>;

/** Winners come first and are equal, whatever their scores: who won is the user's decision. */
const byResult = (calculateWinner: CalculateWinner) => (a: Result, b: Result) => {
  if (a.winner || b.winner) return Number(b.winner ?? false) - Number(a.winner ?? false);
  const lowerFirst = (a.score ?? 0) - (b.score ?? 0);
  return calculateWinner === 'HIGHER_SCORES' ? -lowerFirst : lowerFirst;
};

export const copyAndSortByScore = <Player extends Result>(
  players: readonly Player[],
  calculateWinner: CalculateWinner,
): Player[] => players.toSorted(byResult(calculateWinner));

export const getPlayerPositions = <Player extends Result>(
  players: readonly Player[],
  calculateWinner: CalculateWinner,
): Positioned<Player>[] => withPositions(players, byResult(calculateWinner));

/** Standings ask for each player of each of their plays. */
const placesOf = new WeakMap<
  readonly PlayersPlaysState[],
  Map<CalculateWinner, ReadonlyMap<number, number>>
>();

export function getPlayerPosition(
  players: readonly PlayersPlaysState[],
  playerId: number,
  calculateWinner: CalculateWinner,
): number | null {
  const known = placesOf.get(players) ?? new Map<CalculateWinner, ReadonlyMap<number, number>>();
  placesOf.set(players, known);
  let places = known.get(calculateWinner);
  if (!places) {
    // A player who is listed twice gets the better place.
    const lastFirst = getPlayerPositions(players, calculateWinner).reverse();
    places = new Map(lastFirst.map(({ player, position }) => [player.player.id, position]));
    known.set(calculateWinner, places);
  }
  return places.get(playerId) ?? null;
}

/** The players who share a place, together. */
export const getPlayerPositionsByGroups = (
  players: readonly PlayersPlaysState[],
  calculateWinner: CalculateWinner,
): PlayerPosition[][] => groupByPosition(getPlayerPositions(players, calculateWinner));
