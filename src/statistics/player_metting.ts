import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';
import { groupByPosition, withPositions } from '#/statistics/positions';

const mostPointsFirst = (a: PlayerScore, b: PlayerScore) => b.score - a.score;

/** The standings of a meeting or league. Only points count: there are no winners to put first. */
export const addPositionToPlayers = (standings: readonly PlayerScore[]): PlayerScore[] =>
  withPositions(standings, mostPointsFirst).map(({ player, position }) => ({
    ...player,
    position,
  }));

/** The players who share a place, together. */
export const getPlayerMettingByGroups = <Standing extends Pick<PlayerScore, 'position'>>(
  standings: readonly Standing[],
): Standing[][] => groupByPosition(standings);

/** While nobody has a point, all would be the first. */
export const areRanked = (standings: readonly PlayerScore[]): boolean =>
  standings.some(({ score }) => score !== 0);

/** The points with which a player won, null for one who did not win. */
export function getWinningScore(
  standings: readonly PlayerScore[],
  player: PlayerState | null,
): number | null {
  const first = standings.find(row => row.player.id === player?.id && row.position === 1);
  // Before the first play everybody shares the first place, with nothing.
  return first?.score || null;
}
