import { expect, test } from 'vitest';
import { testGame, testLeague, testPlay, testPlayer } from '#/models/test_records';
import { LeagueState } from './league_state';

const league = testLeague({
  id: 4,
  players: [testPlayer(1), testPlayer(2)],
  numberOfPlaysByGame: 3,
});

test('only the plays of the league count towards a game', () => {
  const game = testGame(1);
  const inLeague = testPlay(1, { game, leagueId: 4 });
  const others = [
    testPlay(2, { game }),
    testPlay(3, { game, leagueId: 5 }),
    testPlay(4, { game: testGame(2), leagueId: 4 }),
  ];
  expect(LeagueState.getPlayToBeCompleted(league, game, [inLeague, ...others])).toBe(2);
  expect(LeagueState.getPlayToBeCompleted(league, game, Array(5).fill(inLeague))).toBe(0);
});

test('the players of a league may sit in any order', () => {
  const players = (...ids: number[]) => ids.map(id => testPlayer(id));
  expect(LeagueState.hasSamePlayers(league, players(2, 1))).toBe(true);
  expect(LeagueState.hasSamePlayers(league, players(1))).toBe(false);
  expect(LeagueState.hasSamePlayers(league, players(1, 2, 3))).toBe(false);
  expect(LeagueState.hasSamePlayers(league, players(1, 3))).toBe(false);
});
