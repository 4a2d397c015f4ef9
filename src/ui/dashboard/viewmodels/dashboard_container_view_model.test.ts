/*
 * Checks that the stored home page keeps up with the log while another page covers it. The first
 * read finds an empty log; after that only keepHomeReady is there to notice the restored play and
 * the new owner.
 */
import { expect, test, vi } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { eventually } from '#/async/test_eventually';
import { newPerson } from '#/modules/new_player';
import { testBackup } from '#/services/backup/test_backup';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { DashboardContainerViewModel, keepHomeReady } from './dashboard_container_view_model';

test('plays and the owner that are new while another page covers the home page are there at the next start', async () => {
  const app = await testApp();
  await readAll(app, DashboardContainerViewModel);
  const isEmpty = () => DashboardContainerViewModel.select(app.store.getState()).isEmpty;
  expect(isEmpty()).toBe(true);
  // With an account logged in, a full read of the home page would ask for the profile. Without it,
  // the check that getProfile was not called would prove nothing.
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  const getProfile = vi.spyOn(app.bgg, 'getProfile');
  // The page counts as covered for the app itself; keepHomeReady reads with a Visibility of its
  // own.
  app.visibility.isCovered = true;
  keepHomeReady(app);
  await app.repository.backupService.restoreBackup(
    testBackup({ games: [{ name: 'Harbour' }], plays: [{ gameId: 1, playDate: '2024-03-07' }] }),
  );
  // The read starts only when the app is idle after the change, so the result has to be waited
  // for.
  await eventually(() => expect(isEmpty()).toBe(false));
  expect(getProfile, 'BGG is not asked with every change of the log').not.toHaveBeenCalled();

  await app.repository.playersService.addPlayer({ ...newPerson('Ana', null, []), me: 1 });
  await eventually(() => expect(app.store.getState().me?.name).toBe('Ana'));
});
