/*
 * Checks the totals, challenge lists and league points that `PlaysCommons` derives from plays.
 * Builders supply stored games and one player's results with defaults, so a case names just the
 * fields it is about. Totals and challenges run on those results, while standings and play points
 * run on whole plays from the shared test records.
 */
import { describe, expect, test } from 'vitest';
import { ChallengeState } from '#/models/challenge_state';
import { GameState, type StoredGame } from '#/models/game_state';
import type { InfoGame } from '#/models/info_game';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import { GameRepository } from '#/models/repository/game_repository';
import { InfoGenericRepository } from '#/models/repository/info_generic_repository';
import { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import { testGame, testPlay, testPlayer, testResult } from '#/models/test_records';
import { PlaysCommons } from '#/statistics/plays_commons';

/**
 * `id` comes last, so `values` can't change it. Plays without a length of their own are expected
 * to count with these 30 minutes.
 */
const game = (id: number, values: Partial<GameRepository> = {}): StoredGame =>
  GameState.fromRepository({
    ...GameRepository.empty(),
    name: `Game ${id}`,
    minPlayTime: 30,
    ...values,
    id,
  });
const result = (values: Partial<InfoPlaysPlayerRepository>): InfoPlaysPlayerRepository => ({
  ...InfoPlaysPlayerRepository.fromMap({
    id: 1,
    gameId: 1,
    playDate: '2024-03-07',
    playerId: 1,
  }),
  countPlayers: 2,
  playerIds: [1, 2],
  ...values,
});

describe('the statistics of a game', () => {
  test('add up plays, won ones and scores', () => {
    const info = PlaysCommons.getInfoGame(game(1), [
      result({ winner: 1, score: 40, quantity: 2, length: 50 }),
      result({ winner: 1, score: 25, id: 2 }),
      result({ winner: 0, score: 38, id: 3 }),
      result({ winner: 0, score: 12, id: 4 }),
      result({ winner: 0, score: 3, id: 5 }),
      result({ winner: 1, score: null, id: 6 }),
    ]);
    // Quantity multiplies plays, wins and time, but not scores: 2 + 5 = 7 plays, 2 + 1 + 1 = 4
    // wins and 2 × 50 + 5 × 30 = 250 minutes, while the 40 is added once: 40 + 25 + 38 + 12 + 3 =
    // 118.
    expect(info).toMatchObject({
      playsCount: 7,
      playsWin: 4,
      totalScore: 118,
      gamesWithScore: 5,
      bestScore: 40,
      lowestScore: 3,
      timePlayed: 250,
    });
  });

  // Best and lowest start from the first score. From 0, the best here would be a 0 that nobody
  // scored.
  test('know the best of nothing but penalty points', () => {
    const lost = [result({ score: -9 }), result({ score: -5 })];
    expect(PlaysCommons.getInfoGame(game(1), lost)).toMatchObject({
      bestScore: -5,
      lowestScore: -9,
    });
  });

  test.each([
    ['COUNT_PLAYS', [2, 1, 3]],
    ['TIME', [1, 2, 3]],
    ['NAME', [3, 1, 2]],
  ] as const)('are listed by %s, for players and for everybody', (order, expected) => {
    // Count and time must disagree: game 1 has 200 minutes in one play, game 2 has 2 × 30 = 60 in
    // two. Game 3 has no plays, yet its name comes first.
    const games = [game(1), game(2), game(3, { name: 'A game' })];
    const plays = [
      { id: 1, gameId: 1, playDate: '2024-03-07', length: 200 },
      { id: 2, gameId: 2, playDate: '2024-03-07', quantity: 2 },
    ];
    const ids = (infos: readonly InfoGame[]) =>
      PlaysCommons.sortInfoGames(infos, order).map(({ game }) => game.id);
    const results = plays.map(play => result(play));
    expect(ids(PlaysCommons.getInfoGames(games, results))).toEqual(expected);
    const all = plays.map(InfoGenericRepository.fromMap);
    expect(ids(PlaysCommons.getInfoGamesByGeneric(games, all))).toEqual(expected);
  });
});

describe('a challenge', () => {
  // `values` are applied after the conversion, so they take the form of the state, such as
  // 'FRIENDS', and not that of the stored 'local'.
  const challenge = (values: Partial<ChallengeState>): ChallengeState => ({
    ...ChallengeState.fromRepository({
      ...ChallengeRepository.fromMap({
        name: 'Ten by ten',
        region: 'local',
        challengeType: 'games_x_times',
        createdBy: '',
        createdDate: '2024-01-01',
        periodStart: '2024-01-01',
        periodEnd: '2024-12-31',
      }),
      id: 1,
    }),
    ...values,
  });
  // Results 1 and 4 mirror each other, game 1 with BGG id 101 and game 101 with BGG id 1. A filter
  // for 1 that reads the wrong kind of id finds the wrong play.
  const results = [
    result({ id: 1, gameId: 1, bggId: 101, locationId: 5 }),
    result({ id: 2, gameId: 2, bggId: 102, countPlayers: 3, playerIds: [1, 2, 3] }),
    result({ id: 3, gameId: 2, bggId: 102, countPlayers: 3, playerIds: [1, 2, 3] }),
    result({ id: 4, gameId: 101, bggId: 1 }),
  ];

  test.each<[string, Partial<ChallengeState>, number[]]>([
    ['all plays', {}, [1, 2, 3, 4]],
    ['numbers of players', { playersCount: [3, 4] }, [2, 3]],
    ['a place', { locationsLocalIds: [5] }, [1]],
    ['people who all took part', { playersLocalIds: [3, 1] }, [2, 3]],
    ['games of the log', { gamesFilter: [1] }, [1]],
    ['games of BGG', { gamesFilter: [1], region: 'FRIENDS' }, [4]],
    ['no places when others take part', { locationsLocalIds: [5], region: 'PUBLIC' }, [1, 2, 3, 4]],
  ])('counts %s', (_, values, expected) => {
    const counted = PlaysCommons.filterByChallenge(results, challenge(values));
    expect(counted.map(({ id }) => id)).toEqual(expected);
  });

  // Games with equally many plays keep the order of `games`, hence 1 before 101. With the filter
  // [3, 1, 99], game 1 was played, game 3 follows with 0 plays, and 99 matches no game and is
  // dropped.
  test.each<[Partial<ChallengeState>, [number, number][]]>([
    [
      {},
      [
        [2, 2],
        [1, 1],
        [101, 1],
      ],
    ],
    [{ gamesChallengeCount: 1 }, [[2, 2]]],
    [
      { gamesFilter: [3, 1, 99] },
      [
        [1, 1],
        [3, 0],
      ],
    ],
    [
      { gamesFilter: [103, 102], region: 'PUBLIC' },
      [
        [2, 2],
        [3, 0],
      ],
    ],
  ])('with %o lists what was played, then what is still to be played', (values, expected) => {
    const games = [game(1), game(2), game(3), game(4), game(101)].map(row => ({
      ...row,
      bggId: row.id === 101 ? 1 : 100 + row.id,
    }));
    const infos = PlaysCommons.getInfoGamesByChallenge(games, results, challenge(values));
    expect(infos.map(info => [info.game.id, info.playsCount])).toEqual(expected);
  });
});

test('the standings give points for places, more for heavier games', () => {
  const category = (id: number, maxWeight: number, points: number) => ({
    id,
    name: '',
    maxWeight,
    pointsFirst: points,
    pointsSecond: points - 1,
    pointsThird: points - 2,
  });
  const play = (
    averageweight: number | null,
    ...scores: [player: number, score: number | null][]
  ) =>
    testPlay(1, {
      game: testGame(1, { averageweight }),
      players: scores.map(([player, score]) => testResult(player, { score })),
    });
  // In the light game player 9 takes second place without being in the standings, so player 2 is
  // third and gets 1 point. In the heavy one players 3 and 2 share first place for 6 each, and
  // player 1 is second for 5. A missing weight counts as 0, which gives player 3 another 3.
  const standings = PlaysCommons.getPlayersScore(
    [1, 2, 3, 4].map(id => testPlayer(id)),
    [
      play(1.2, [1, 9], [2, 7], [9, 8]),
      play(2.9, [3, 50], [2, 50], [1, 30]),
      play(null, [3, 1]),
      // It is still under way.
      play(2.9, [1, null], [4, null]),
    ],
    [category(2, 3.4, 6), category(1, 1.8, 3)],
  );
  expect(standings.map(({ player, score, position }) => [player.id, score, position])).toEqual([
    [3, 9, 1],
    [1, 8, 2],
    [2, 7, 3],
    [4, 0, 4],
  ]);
});

// Against the game, scores are no result: player 1 has the best score, 12, but gets points only if
// a winner is marked. Two teams are rivals even in a cooperative game, so there the 12 is enough
// for first place.
test.each([
  ['lost in one team', false, [1, 1], null, 0],
  ['won in one team', false, [1, 1], true, 3],
  ['lost without teams', true, [null, null], null, 0],
  ['team against team', true, [1, 2], null, 3],
])('a game played together, %s', (_, cooperative, teams, winner, points) => {
  const play = testPlay(1, {
    game: testGame(1, { cooperative }),
    players: teams.map((team, i) => testResult(i + 1, { team, winner, score: 12 - i })),
  });
  const category = { id: 1, name: '', maxWeight: 5 };
  const places = { pointsFirst: 3, pointsSecond: 2, pointsThird: 1 };
  expect(PlaysCommons.getPlayScore(play, 1, [{ ...category, ...places }]).points).toBe(points);
});
