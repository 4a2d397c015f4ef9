import { getDateStringDB, lastly } from '#/extensions/date_time';
import { byTitle, getQuantityPlays, getQuantityWinPlays, groupBy, sum } from '#/extensions/list';
import type { ChallengeState } from '#/models/challenge_state';
import { ComplexGameState } from '#/models/complex_game_state';
import type { PlayerGamesSort } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import type { InfoGame } from '#/models/info_game';
import { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';
import type { InfoGenericRepository } from '#/models/repository/info_generic_repository';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import { getLegth } from '#/statistics/play_lengths';
import { addPositionToPlayers } from '#/statistics/player_metting';
import { getPlayerPosition } from '#/statistics/players_plays_state_list';

type Play = InfoGenericRepository;
/** One player's part in one play. */
type Result = InfoPlaysPlayerRepository;

/** Totals of plays. */
export const PlaysCommons = {
  getInfoGame(game: StoredGame, results: readonly Result[]): InfoGame {
    const scores = results.flatMap(({ score }) => score ?? []);
    return {
      ...getPlayed(game, results),
      playsWin: getQuantityWinPlays(results),
      totalScore: sum(scores),
      gamesWithScore: scores.length,
      bestScore: scores.reduce((best, score) => Math.max(best, score), scores[0] ?? 0),
      lowestScore: scores.reduce((least, score) => Math.min(least, score), scores[0] ?? 0),
    };
  },

  /** One entry for each of the games, most played first. */
  getInfoGames: (games: readonly StoredGame[], results: readonly Result[]): InfoGame[] =>
    withOwn(games, results)
      .map(([game, own]) => PlaysCommons.getInfoGame(game, own))
      .sort(orders.COUNT_PLAYS),

  /** The same for plays as a whole, which have neither a winner nor a score. */
  getInfoGamesByGeneric: (games: readonly StoredGame[], plays: readonly Play[]): InfoGame[] =>
    withOwn(games, plays)
      .map(([game, own]) => getPlayed(game, own))
      .sort(orders.COUNT_PLAYS),

  sortInfoGames: (games: readonly InfoGame[], playerGamesSort: PlayerGamesSort): InfoGame[] =>
    [...games].sort(orders[playerGamesSort]),

  /** The plays that count for a challenge. An empty filter limits nothing. */
  filterByChallenge(results: readonly Result[], challenge: ChallengeState): Result[] {
    const { region, playersCount, playersLocalIds, locationsLocalIds, gamesFilter } = challenge;
    const { challengeType, periodStart, periodEnd } = challenge;
    const end = periodEnd === null ? '~' : lastly(periodEnd);
    // An h-index grows over the years: what was played before belongs to it.
    if (challengeType === 'NEXT_H_INDEX') return results.filter(({ playDate }) => playDate <= end);
    const start = getDateStringDB(periodStart ?? '');
    const allows = (list: readonly number[], value: number | null) =>
      list.length === 0 || (value !== null && list.includes(value));
    const matchesTable = ({ locationId, playerIds }: Result) =>
      allows(locationsLocalIds, locationId) && playersLocalIds.every(id => playerIds.includes(id));
    return results.filter(
      result =>
        start <= result.playDate &&
        result.playDate <= end &&
        allows(playersCount, result.countPlayers) &&
        (region !== 'LOCAL' || matchesTable(result)) &&
        allows(gamesFilter, region === 'LOCAL' ? result.gameId : result.bggId),
    );
  },

  /** As much of `getInfoGames` as it takes to know how far a challenge is. */
  getPlayed(results: readonly Result[]): Pick<InfoGame, 'playsCount' | 'bestScore'>[] {
    const games = new Map<number, { playsCount: number; bestScore: number }>();
    for (const { gameId, quantity, score } of results) {
      const game = games.get(gameId) ?? { playsCount: 0, bestScore: 0 };
      game.playsCount += quantity;
      game.bestScore = Math.max(game.bestScore, score ?? 0);
      games.set(gameId, game);
    }
    return [...games.values()];
  },

  /** The games that count, most played first. Chosen games are listed before they are played. */
  getInfoGamesByChallenge(
    games: readonly StoredGame[],
    results: readonly Result[],
    challenge: ChallengeState,
  ): InfoGame[] {
    const { region, gamesFilter, challengeType, gamesChallengeCount } = challenge;
    const idOf = (game: StoredGame) => (region === 'LOCAL' ? game.id : game.bggId);
    const counted = PlaysCommons.filterByChallenge(results, challenge);
    const playedIds = new Set<number | null>(counted.map(({ gameId }) => gameId));
    const played = games.filter(({ id }) => playedIds.has(id));
    const missing = gamesFilter
      .filter(id => !played.some(game => idOf(game) === id))
      .flatMap(id => games.find(game => idOf(game) === id) ?? []);
    const infoGames = PlaysCommons.getInfoGames([...played, ...missing], counted);
    return challengeType === 'GAMES_X_TIMES'
      ? infoGames.slice(0, gamesChallengeCount ?? infoGames.length)
      : infoGames;
  },

  /** The points that a play gives a player of a game night or league: places in heavier games give more. */
  getPlayScore(
    play: PlayState,
    playerId: number,
    categories: readonly ComplexGameState[],
  ): PlayScore {
    const { game, players } = play;
    const category = ComplexGameState.bestItem(categories, game.averageweight ?? 0);
    // A play under way, or a game that has beaten everybody: without a result all would be first.
    const hasResult = players.some(
      ({ winner, score }) => winner || (score !== null && !PlayState.isAgainstGame(play)),
    );
    const place = hasResult ? getPlayerPosition(players, playerId, game.calculateWinner) : null;
    if (!category || place === null) return { category, place, points: 0 };
    const { pointsFirst, pointsSecond, pointsThird } = category;
    const points = [pointsFirst, pointsSecond, pointsThird][place - 1] ?? 0;
    return { category, place, points };
  },

  /** The standings of a game night or league. */
  getPlayersScore: (
    players: readonly PlayerState[],
    plays: readonly PlayState[],
    categories: readonly ComplexGameState[],
  ): PlayerScore[] =>
    addPositionToPlayers(
      players.map(player => ({
        player,
        score: sum(
          plays.map(play => PlaysCommons.getPlayScore(play, player.id, categories).points),
        ),
        position: 0,
      })),
    ),

  /** The player's total after each play. */
  getScoreHistory(
    player: PlayerState,
    plays: readonly PlayState[],
    categories: readonly ComplexGameState[],
  ): number[] {
    let score = 0;
    return plays.map(play => {
      score += PlaysCommons.getPlayScore(play, player.id, categories).points;
      return score;
    });
  },
};

type PlayScore = Readonly<{
  category: ComplexGameState | null;
  /** null for players who did not take part, and as long as there is no result. */
  place: number | null;
  points: number;
}>;

type Counted = Readonly<{ game: StoredGame; playsCount: number }>;

const orders = {
  NAME: (a: Counted, b: Counted) => byTitle(a.game, b.game),
  COUNT_PLAYS: (a: Counted, b: Counted) => b.playsCount - a.playsCount,
  TIME: (a: InfoGame, b: InfoGame) => b.timePlayed - a.timePlayed,
};

/** Each game with its plays. */
function withOwn<P extends Readonly<{ gameId: number }>>(
  games: readonly StoredGame[],
  plays: readonly P[],
): (readonly [game: StoredGame, own: readonly P[]])[] {
  const byGame = groupBy(plays, ({ gameId }) => gameId);
  return games.map(game => [game, byGame.get(game.id) ?? []]);
}

/** How often and how long a game was played, without any result. */
const getPlayed = (game: StoredGame, plays: readonly (Play | Result)[]): InfoGame => ({
  game,
  playsCount: getQuantityPlays(plays),
  playsWin: 0,
  totalScore: 0,
  gamesWithScore: 0,
  bestScore: 0,
  lowestScore: 0,
  timePlayed: getLegth(plays, game),
});
