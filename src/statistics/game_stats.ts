import { groupBy, sum } from '#/extensions/list';
import type { CustomExtraStatsForPlayerState } from '#/models/custom_extra_stats_for_game_state';
import type { GameState } from '#/models/game_state';
import type { GameStats } from '#/models/game_stats';
import type { PlayerState } from '#/models/player_state';
import type {
  PlayerTotalsRepository,
  ValueTotalsRepository,
} from '#/models/repository/game_totals_repository';

type Log = Readonly<{
  plays: GameStats['plays'];
  totals: readonly PlayerTotalsRepository[];
  values: readonly ValueTotalsRepository[];
  /** The players who are listed one by one. */
  players: readonly PlayerState[];
}>;

/** Brings together what the plays of one game add up to. */
export function getGameStats(game: GameState, { plays, totals, values, players }: Log): GameStats {
  const totalsOf = new Map(totals.map(each => [each.playerId, each]));
  const listed = players
    // The owner of the device is listed even without plays.
    .filter(({ id, me }) => totalsOf.has(id) || (me && totals.length > 0))
    .map(player => {
      const { playsCount = 0, playsWin = 0, bestScore = null } = totalsOf.get(player.id) ?? {};
      return { player, playsCount, playsWin, bestScore };
    })
    .sort(
      (a, b) =>
        Number(b.player.me) - Number(a.player.me) ||
        b.playsCount - a.playsCount ||
        // Families play everything together: then who won more stands above.
        b.playsWin - a.playsWin,
    );
  // Many leave a 0 where no points were counted.
  const hasScores = totals.some(each => each.victoryWithWorseScore ?? each.defeatWithBestScore);
  const highest = Math.max(...listed.flatMap(({ bestScore }) => bestScore ?? []));
  const scores = (name: 'victoryWithWorseScore' | 'defeatWithBestScore' | 'defeatWithWorseScore') =>
    totals.flatMap(each => each[name] ?? []);
  const lowest = (all: readonly number[]) => (all.length === 0 ? null : Math.min(...all));
  const lostBest = scores('defeatWithBestScore');
  return {
    plays,
    players: listed,
    bestScorePlayer: listed.find(({ bestScore }) => hasScores && bestScore === highest) ?? null,
    victoryWithWorseScore: lowest(scores('victoryWithWorseScore')),
    defeatWithBestScore: lostBest.length === 0 ? null : Math.max(...lostBest),
    defeatWithWorseScore: lowest(scores('defeatWithWorseScore')),
    customExtraStatsForGame: { game, players: arrangeValues(values, players) },
  };
}

/** One entry for each player and list of values, in the order of the lists. */
function arrangeValues(
  values: Log['values'],
  players: Log['players'],
): CustomExtraStatsForPlayerState[] {
  const playerOf = new Map(players.map(player => [player.id, player]));
  const entries = groupBy(values, ({ fieldId, playerId }) => `${fieldId} ${playerId}`);
  return [...entries.values()].flatMap(own => {
    const player = playerOf.get(own[0]?.playerId ?? 0);
    return player
      ? {
          player,
          count: sum(own.map(({ count }) => count)),
          countWon: sum(own.map(({ countWon }) => countWon)),
          values: own.map(({ value, count, countWon }) => ({ value, count, countWon })),
        }
      : [];
  });
}
