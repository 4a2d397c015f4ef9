/*
 * Checks how poll votes turn into verdicts on player counts and ages, and that a game can be saved
 * as JSON and read back. One sample game feeds the poll and saving tests; a case that needs a
 * variation spreads it into a new object, so the shared one stays unchanged.
 */
import { describe, expect, it } from 'vitest';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import {
  BoardGamePollResultPlayerEntity,
  type BoardGamePollResults,
} from '#/models/bgg_board_game/board_game_poll';

/**
 * The numbers go by position to Best, Recommended and Not Recommended; one that is left out counts
 * as 0.
 */
const votes = (numPlayers: string | null, ...numbers: number[]): BoardGamePollResults => ({
  numPlayers,
  results: ['Best', 'Recommended', 'Not Recommended'].map((value, index) => ({
    value,
    numvotes: numbers[index] ?? 0,
  })),
});

/**
 * The votes lie close to the majority on purpose. "3" has 10 of 19 for Best and needs 10, so it is
 * best; "2" has 9 of 18 and also needs 10, so only 9 + 5 = 14 makes it recommended.
 */
const game: BoardGame = {
  id: 7,
  type: 'boardgame',
  name: 'Lamps',
  yearPublished: 2020,
  minPlayers: 1,
  playingTime: 60,
  maxPlayers: 4,
  minPlayTime: 30,
  maxPlayTime: 60,
  age: 10,
  description: '',
  thumbnail: '',
  image: '',
  designers: [],
  artists: [],
  mechanics: [{ objectId: 1, name: 'Semi-Cooperative Game' }],
  expansions: [],
  accessories: [],
  publishers: [],
  honors: [{ objectId: 2, name: 'Best lamp' }],
  versions: [],
  average: 7,
  averageweight: null,
  rankBoardgame: null,
  polls: [
    {
      title: '',
      totalvotes: 30,
      name: 'suggested_numplayers',
      results: [
        votes('1', 1, 2, 9),
        votes('2', 9, 5, 4),
        votes('3', 10, 5, 4),
        votes('4+', 9, 0, 0),
      ],
    },
    {
      title: '',
      totalvotes: 9,
      name: 'suggested_playerage',
      results: [
        {
          numPlayers: null,
          results: [
            { value: '8', numvotes: 1 },
            { value: '10', numvotes: 4 },
            { value: '12', numvotes: 4 },
          ],
        },
      ],
    },
  ],
  numComment: null,
  numWeights: null,
  usersRated: 12,
  ranks: [],
};

describe('what the community recommends', () => {
  it.each([
    [[10, 5, 4], 'BEST'],
    [[9, 5, 4], 'RECOMMENDED'],
    [[3, 3, 3], 'RECOMMENDED'],
    [[1, 2, 9], 'NOT_RECOMMENDED'],
    [[2, 1, 3], 'UNKNOWN'],
    [[0, 0, 0], 'UNKNOWN'],
  ] as const)('the votes %j make %s', (numbers, recommendation) => {
    // A majority is more than half of the votes, and votes for Best also count as Recommended: 3,
    // 3, 3 needs 5 and has 6. With 2, 1, 3 both sides have 3 where 4 are needed, hence UNKNOWN.
    expect(BoardGamePollResultPlayerEntity.create(votes('2', ...numbers))).toEqual({
      numPlayers: '2',
      recommendation,
    });
  });

  it('names single player counts, and the first of two equally popular ages', () => {
    // "4+" wins all of its votes but is missing here, because only counts made up of digits are
    // kept.
    expect(BoardGame.calculatePlayersRecommended(game)).toEqual({ first: [3], second: [2, 3] });
    // Ages 10 and 12 have 4 votes each; the sort is stable, so the one listed first wins.
    expect(BoardGame.calculateAgeRecommended(game)).toBe('10');
    const silent = { ...game, polls: [] };
    expect(BoardGame.calculatePlayersRecommended(silent)).toBeNull();
    expect(BoardGame.calculateAgeRecommended(silent)).toBeNull();
    // A poll that lists an age nobody voted for must give null, not that age.
    const results = [{ numPlayers: null, results: [{ value: '2', numvotes: 0 }] }];
    const poll = { title: '', totalvotes: 0, name: 'suggested_playerage', results };
    expect(BoardGame.calculateAgeRecommended({ ...game, polls: [poll] })).toBeNull();
  });
});

it('survives being saved; a saved game that lacks a field is refused, one without honours is not', () => {
  const saved = JSON.parse(JSON.stringify(game));
  expect(BoardGame.fromMap(saved)).toEqual(game);
  // Taking the field out by destructuring leaves the key absent, as in a game saved without it.
  const { honors, ...withoutHonors } = saved;
  expect(BoardGame.fromMap(withoutHonors).honors).toEqual([]);
  const { age, ...withoutAge } = saved;
  expect(() => BoardGame.fromMap(withoutAge)).toThrow();
});
