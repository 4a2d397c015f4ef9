/*
 * Runs the score sheet service on an in-memory database: points for three pairs of result and line
 * go in, one pair is changed, and the rows are read back to show that its neighbours kept theirs.
 */
import { expect, test, vi } from 'vitest';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryFinalScoringService } from '#/services/repositories/repository_final_scoring_service';

test('points belong to one line of one player in one play', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  const sheets = new RepositoryFinalScoringService();
  const points = (resultId: number, categoryId: number, value: number) =>
    sheets.addFinalScoring({ id: null, playerId: resultId, categoryId, points: value });
  await points(1, 2, 10);
  await points(2, 1, 20);
  await points(2, 2, 30);

  expect(await sheets.updateFinalScoringsPoints(2, 1, 21.5)).toBe(1);
  expect(await sheets.updateFinalScoringsPoints(1, 1, 99)).toBe(0);
  const ofSecond = await sheets.getFinalScoringsCategoriesByPlayerId(2, [1, 2, 3]);
  expect(ofSecond.map(row => row.points)).toEqual([21.5, 30]);
  expect(await sheets.getFinalScoringsCategoriesByPlayerId(2, [])).toEqual([]);
});
