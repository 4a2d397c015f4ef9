/*
 * Plays sequences of actions through the reducer and checks the game on show, the trail that led
 * to it, and that plays loaded for one game are not shown for another.
 */
import { expect, test } from 'vitest';
import { testGame, testPlay } from '#/models/test_records';
import {
  CurrentGameState,
  currentGameStateReducer,
  LoadCurrentGameAction,
  LoadCurrentGameAllPlaysOfGameAction,
  LoadCurrentGameNoLocalAction,
  RemoveLastGameCurrentGameAction,
  UpdateCurrentGameAction,
} from '#/store/current_game';

const [catan, seafarers] = [testGame(1), testGame(2)];

/**
 * Applies the actions from left to right to a fresh initial state, so no test depends on another.
 */
const after = (...actions: Parameters<typeof currentGameStateReducer>[1][]) =>
  actions.reduce(currentGameStateReducer, CurrentGameState.init());

const opened = [
  LoadCurrentGameAction({ game: catan, useBreadcrumbs: false }),
  LoadCurrentGameNoLocalAction({ game: seafarers, useBreadcrumbs: true }),
];

test('a game opened from another leads back to it', () => {
  expect(after(...opened)).toMatchObject({ currentGame: seafarers, local: false });
  expect(after(...opened, RemoveLastGameCurrentGameAction()).currentGame).toBe(catan);
  expect(
    after(...opened, LoadCurrentGameAction({ game: catan, useBreadcrumbs: false })).breadcrumbsGame,
  ).toEqual([catan]);
});

test('a change of the game shown leaves the way back alone', () => {
  // Has the id of the game on show but another name, which tells the new object from the old one
  // in the trail.
  const renamed = testGame(2, { name: 'Renamed' });
  const { currentGame, breadcrumbsGame } = after(...opened, UpdateCurrentGameAction(renamed));
  expect(currentGame).toBe(renamed);
  expect(breadcrumbsGame).toEqual([catan, renamed]);
});

test('nothing of one game shows on the page of another', () => {
  // The same load is put after the opening of the games and then before it.
  const load = LoadCurrentGameAllPlaysOfGameAction([testPlay(1)]);
  expect(after(...opened, load, RemoveLastGameCurrentGameAction()).allPlaysOfGame).toEqual([]);
  expect(after(load, ...opened).allPlaysOfGame).toEqual([]);
});
