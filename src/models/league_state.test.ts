/*
 * Checks that two groups count as the same players by their ids alone: order does not matter, but
 * one player fewer, one more or one exchanged makes them different.
 */
import { expect, test } from 'vitest';
import { testLeague, testPlayer } from '#/models/test_records';
import { LeagueState } from './league_state';

const league = testLeague({
  id: 4,
  players: [testPlayer(1), testPlayer(2)],
  numberOfPlaysByGame: 3,
});

test('the players of a league may sit in any order', () => {
  const players = (...ids: number[]) => ids.map(id => testPlayer(id));
  expect(LeagueState.hasSamePlayers(league, players(2, 1))).toBe(true);
  expect(LeagueState.hasSamePlayers(league, players(1))).toBe(false);
  expect(LeagueState.hasSamePlayers(league, players(1, 2, 3))).toBe(false);
  // Equal lengths alone must not pass: player 2 is not found among 1 and 3.
  expect(LeagueState.hasSamePlayers(league, players(1, 3))).toBe(false);
});
