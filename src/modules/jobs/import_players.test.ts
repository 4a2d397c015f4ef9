/*
 * Checks that importPlayers tells people apart by BGG user name whatever its case, both against a
 * restored friend and among the uploaded players.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { importPlayers } from '#/modules/jobs/import_players';
import { testBackup } from '#/services/backup/test_backup';

test('a BGG user is one person, with capitals or without', async () => {
  const app = await testApp();
  const friend = { name: 'My friend', bggUsername: 'Nora' };
  await app.repository.backupService.restoreBackup(testBackup({ players: [friend] }));
  const players = [
    { name: 'Nora B.', username: 'nora' },
    { name: 'Otto', username: 'Otto' },
    { name: 'Otto C.', username: 'otto' },
  ] as unknown as PlayRef['players'];
  // “Otto” is new and joins the known people inside the loop, so “otto” then matches him.
  const find = await importPlayers(app, [{ players } as PlayRef]);
  expect(players.map(player => find(player).name)).toEqual(['My friend', 'Otto', 'Otto']);
});
