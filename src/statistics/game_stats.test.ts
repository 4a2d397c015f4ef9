/*
 * Checks which player `getGameStats` names as the holder of the highest score when points are
 * negative, zero or missing.
 */
import { expect, test } from 'vitest';
import { testGame, testPlayer } from '#/models/test_records';
import { getGameStats } from '#/statistics/game_stats';

/** As the database adds it up: only `bestScore` can be 0. */
const lost = (playerId: number, bestScore: number | null) => ({
  playerId,
  playsCount: 1,
  playsWin: 0,
  bestScore,
  victoryWithWorseScore: null,
  defeatWithBestScore: bestScore || null,
  defeatWithWorseScore: bestScore || null,
});

// In `[-9, 0]` the -9 shows that points were counted, so the 0 is a real score and the highest. In
// `[0, 0]` nothing shows that, `bestScorePlayer` is null and both expected values are undefined.
test.each([
  ['the most points', [12, 30], 2, 30],
  ['penalty points only', [-9, -5], 2, -5],
  ['no penalty points', [-9, 0], 2, 0],
  ['a 0 where nobody counted', [0, 0], undefined, undefined],
  ['no points', [null, null], undefined, undefined],
])('the highest score is found among %s', (_, scores, playerId, score) => {
  const { bestScorePlayer } = getGameStats(testGame(1), {
    plays: [],
    totals: scores.map((bestScore, index) => lost(index + 1, bestScore)),
    values: [],
    players: [testPlayer(1), testPlayer(2)],
  });
  expect([bestScorePlayer?.player.id, bestScorePlayer?.bestScore]).toEqual([playerId, score]);
});
