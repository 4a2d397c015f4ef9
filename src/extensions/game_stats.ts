/*
 * Turns the results of one game into its statistics: totals over all results, a row for each
 * listed player who has some, the best scorer, and counts of the values noted in list fields.
 * `getGameStats` groups the results by player and leaves the sums of a group to `PlaysCommons`.
 * `countValues` joins each noted value to its result and player, and `count` adds up the groups.
 */
import { groupBy, sum } from '#/extensions/list';
import { PlaysCommons } from '#/extensions/plays_commons';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import type { CustomExtraStatsForPlayerState } from '#/models/custom_extra_stats_for_game_state';
import type { StoredGame } from '#/models/game_state';
import type { GameStats } from '#/models/game_stats';
import type { PlayerState } from '#/models/player_state';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';

type Log = Readonly<{
  plays: GameStats['plays'];
  /** One for each player of each play. */
  results: readonly InfoPlaysPlayerRepository[];
  /** Those who are listed one by one. */
  players: readonly PlayerState[];
  /** What the user's own fields say of the results. */
  values: readonly CustomExtraDataState[];
}>;

/** Counts the plays of one game. */
export function getGameStats(
  game: StoredGame,
  { plays, results, players, values }: Log,
): GameStats {
  // A player without results gets a row only if it is the user and the game has results at all.
  // That row comes first, the others follow by falling number of plays.
  const resultsOf = groupBy(results, ({ playerId }) => playerId);
  const playersWithInfoGame = players
    // Who owns the device wants to see where they stand, played or not.
    .filter(({ id, me }) => resultsOf.has(id) || (me && results.length > 0))
    .map(player => ({
      first: player,
      second: PlaysCommons.getInfoGame(game, resultsOf.get(player.id) ?? []),
    }))
    .sort(
      (a, b) =>
        Number(b.first.me) - Number(a.first.me) || b.second.playsCount - a.second.playsCount,
    );
  // The 0 keeps an empty list from giving -Infinity. A best score must be above 0 to name a
  // player, and among equals the first row wins, so the user goes before others.
  const highest = Math.max(0, ...playersWithInfoGame.map(({ second }) => second.bestScore));
  return {
    plays,
    genericInfo: PlaysCommons.getInfoGame(game, results),
    playersWithInfoGame,
    bestScorePlayer:
      playersWithInfoGame.find(({ second }) => highest > 0 && second.bestScore === highest) ?? null,
    customExtraStatsForGame: { game, players: countValues(results, players, values) },
  };
}

/** One entry for each player and list of values, in the order of the lists. */
function countValues(
  results: Log['results'],
  players: Log['players'],
  values: Log['values'],
): CustomExtraStatsForPlayerState[] {
  // The `playerId` of a value is looked up among the result ids; the player then comes from that
  // result.
  const resultOf = new Map(results.map(result => [result.resultId, result]));
  const playerOf = new Map(players.map(player => [player.id, player]));
  // An empty array drops a value: one of another field type, an empty one, or one whose result or
  // player is not in the lists.
  const noted = values.flatMap(({ fieldId, fieldType, playerId, value }) => {
    const result = resultOf.get(playerId);
    const player = result && playerOf.get(result.playerId);
    if (fieldType !== 'LIST_VALUES' || !value || !player) return [];
    return { fieldId, player, value, count: result.quantity, isWon: result.winner === 1 };
  });
  // Grouping by the player object works because `playerOf` gives the same object for the same id.
  const lists = [...groupBy(noted, ({ fieldId }) => fieldId).values()];
  return lists.flatMap(list =>
    [...groupBy(list, ({ player }) => player).entries()].map(([player, own]) => ({
      player,
      ...count(own),
      values: [...groupBy(own, ({ value }) => value).entries()].map(([value, same]) => ({
        value,
        ...count(same),
      })),
    })),
  );
}

/**
 * A result counts as often as its quantity: a won one with 3 and a lost one with 2 give a count of
 * 5 and a `countWon` of 3.
 */
const count = (noted: readonly Readonly<{ count: number; isWon: boolean }>[]) => ({
  count: sum(noted.map(({ count }) => count)),
  countWon: sum(noted.map(({ count, isWon }) => (isWon ? count : 0))),
});
