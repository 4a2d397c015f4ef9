import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { hasToAskForMe } from '#/ui/dashboard/viewmodels/player_profile_view_model';

test('nobody is asked who they are while an import finds it out', async () => {
  const app = await testApp();
  const { bggChangesService } = app.repository;
  expect(await hasToAskForMe(app)).toBe(true);

  app.store.dispatch(UsernameCollectionBGGAction({ username: 'ana', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  await bggChangesService.note('import', 0, { username: 'Ana', data: { lastCollId: 1 } });
  expect(await hasToAskForMe(app)).toBe(false);

  const change = await bggChangesService.getChange('import', 0);
  await bggChangesService.setDone([change?.id ?? 0]);
  expect(await hasToAskForMe(app)).toBe(true);
});
