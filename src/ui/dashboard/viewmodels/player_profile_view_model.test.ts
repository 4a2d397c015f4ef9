/*
 * Follows hasToAskForMe through an import: before it, while it is unfinished, and after it.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { hasToAskForMe } from '#/ui/dashboard/viewmodels/player_profile_view_model';

test('the owner is not asked for while an import finds them', async () => {
  const app = await testApp();
  const { bggNotesService } = app.repository;
  expect(await hasToAskForMe(app)).toBe(true);

  app.store.dispatch(UsernameCollectionBGGAction({ username: 'ana', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  // The import is noted as "Ana" and the account is "ana", so the match must not depend on
  // capitals.
  await bggNotesService.noteImport('Ana', 1);
  expect(await hasToAskForMe(app)).toBe(false);

  // No player was marked as the owner, so the question is due again.
  await bggNotesService.setImportDone();
  expect(await hasToAskForMe(app)).toBe(true);
});
