/*
 * Checks, on a test app with a restored backup, how readGames sorts games into its three lists.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { testBackup } from '#/services/backup/test_backup';
import { readGames } from './database_view_model';

test('only games of the collection are counted, and are odd', async () => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour', visible: 1, bggId: 7 },
        { id: 2, name: 'Harbour: Piers', visible: 1, expansion: 1 },
        { id: 3, name: 'Lent by a friend', visible: 0 },
      ],
    }),
  );
  // Game 3 has visible 0 and drops out, which leaves two. Game 2 has no bggId and is an expansion,
  // so it stands in both other lists.
  const { games, gamesNotInBgg, expansions } = await readGames(app);
  expect([games.length, gamesNotInBgg.length, expansions.length]).toEqual([2, 1, 1]);
});
