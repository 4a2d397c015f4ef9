/*
 * Checks the label of a game for the orders in which the list can be sorted, in English.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import type { GameFieldsType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import { testGame } from '#/models/test_records';
import { sortLabel } from '#/ui/games/viewmodels/sort_label';

/**
 * Every row of the table starts from this game and replaces only the fields that it names.
 */
const game = testGame(1, {
  average: 7.256,
  rankBoardgame: 12,
  averageweight: 2.5,
  myRating: 8,
  addedDate: '2019-05-03 00:00:00',
  lastPlay: null,
});

// Null stands for no label at all. An average or rank of 0 counts as unknown, but unknown plays
// read as 0 plays. Equal limits give one number, 45 min, and different ones a range, 2–4 players.
test.each<[GameFieldsType, Partial<GameState>, string | null]>([
  ['NAME', {}, 'Rating 7.26'],
  ['NAME', { average: 0 }, null],
  ['RANK', {}, 'Rank 12'],
  ['RANK', { rankBoardgame: 0 }, null],
  ['WEIGHT', {}, 'Weight 2.50'],
  ['MY_RATING', { myRating: null }, null],
  ['PLAYERS', { minPlayers: 2, maxPlayers: 4 }, '2–4 players'],
  ['TIME', { minPlayTime: 45, maxPlayTime: 45 }, '45 min'],
  ['TIME', {}, null],
  ['AGE', { minAge: 10 }, 'Age 10+'],
  ['COUNT_PLAYS', { countPlays: null }, '0 plays'],
  ['LAST_GAMES', {}, 'May 3, 2019'],
  ['LAST_PLAY', {}, null],
])('by %s, a game with %j says %j', (order, changes, label) => {
  expect(sortLabel(testTexts('en'), { ...game, ...changes }, order)).toBe(label);
});
