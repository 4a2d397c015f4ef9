/*
 * Checks that tags are merged in the store without duplicates, in the order of their first
 * appearance: `sea` is on both the game and the play, `finale` is stored and added again, and
 * `party` is added twice.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { addTags, updateAllTags } from '#/lists/tags';
import { testBackup } from '#/services/backup/test_backup';

test('offers each tag of games and plays once, and new ones before they are stored', async () => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour', tags: 'short,sea' }],
      plays: [{ gameId: 1, playDate: '2024-03-01', tags: 'sea,finale' }],
    }),
  );
  await updateAllTags(app);
  addTags(app, ['finale', 'party', 'party']);
  const names = app.store.getState().tags.tags.map(({ name }) => name);
  expect(names).toEqual(['short', 'sea', 'finale', 'party']);
});
