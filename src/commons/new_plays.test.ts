/*
 * Runs the creation of plays against a whole test app and then reads its store, since that is
 * where the pages take what they show. Before each test a backup is restored whose records refer
 * to each other by ids that count from 1 in the listed order: game 2 is Lighthouse, and the
 * players "2,1" are Adam and Zoe. The calendar and the list of plays are refreshed after the
 * creation has already returned, so the tests poll for those, while the rest can be read at once.
 */
import { beforeEach, expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { createPlay, createPlayInMetting } from '#/commons/new_plays';
import { addDays, now } from '#/extensions/date_time';
import { updateActiveMettingInDashboardFromMettings, updateMettings } from '#/lists/mettings';
import { testGame } from '#/models/test_records';
import { testBackup } from '#/services/test_backup';
import {
  AddingNewPlayCurrentMettingAction,
  LoadCurrentMettingAction,
} from '#/store/current_metting';
import { PlaysNewState } from '#/store/new_play';
import { LoadPlaysDateAction } from '#/store/plays';
import { PlaysListLayoutAction } from '#/store/preferences';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Lighthouse' }],
      players: [{ name: 'Zoe' }, { name: 'Adam' }],
      locations: [{ name: 'Home' }],
      plays: [{ gameId: 1, playDate: '2024-03-20 20:00:00' }],
      mettings: [
        { name: 'Friday', players: '2,1', games: '1', locationId: 1, active: 1, finished: 0 },
      ],
    }),
  );
});

test('a play added at a game night shows wherever the game night does', async () => {
  await updateMettings(app);
  updateActiveMettingInDashboardFromMettings(app);
  const [metting] = app.store.getState().mettings.mettings;
  if (!metting) throw new Error('No game night');
  app.store.dispatch(LoadCurrentMettingAction(metting));
  app.store.dispatch(AddingNewPlayCurrentMettingAction(true));

  // Lighthouse is not among the games of this game night yet. Otherwise the page of the game night
  // would be left as it is, and the next checks would show nothing.
  expect(await createPlayInMetting(app, testGame(2), metting)).toBe(true);

  const { currentPlay, currentMetting, dashboard } = app.store.getState();
  expect(currentPlay.play).toMatchObject({ game: { name: 'Lighthouse' }, location: { id: 1 } });
  expect(currentPlay.play?.players.map(({ player }) => player.name)).toEqual(['Adam', 'Zoe']);
  expect(currentMetting.metting?.games.map(({ id }) => id)).toEqual([1, 2]);
  // Reloading the page of the game night is followed by a dispatch of the earlier flag. Without
  // that step the page could forget that a play is being added.
  expect(currentMetting.isAddingPlay).toBe(true);
  expect(dashboard.playsInMetting).toHaveLength(1);
});

test('the calendar marks the months of the selected day and of the new play', async () => {
  app.store.dispatch(LoadPlaysDateAction('2024-03-20 00:00:00'));
  // The selected day is in March and the new play in May, so the marks have to be read from 1
  // March to 31 May.
  const form = { ...PlaysNewState.init(), game: testGame(2), dateTime: '2024-05-02 10:00:00' };
  await createPlay(app, form);
  const shown = () => app.store.getState().plays;
  await expect
    .poll(() => shown().events.map(({ game }) => game.name))
    .toEqual(['Lighthouse', 'Harbour']);
  // No poll is needed here: the plays of the selected day are read before the marks are, and the
  // marks have arrived. The new play is on another day and stays out.
  expect(shown().plays.map(({ game }) => game.name)).toEqual(['Harbour']);
});

test('the list of the last weeks gains the new play and keeps the others', async () => {
  app.store.dispatch(PlaysListLayoutAction('LIST'));
  // Days relative to now keep the test valid at any time. The restored play of March 2024 is too
  // old for this list, so two plays are expected, not three.
  for (const dateTime of [addDays(now(), -3), now()]) {
    await createPlay(app, {
      ...PlaysNewState.init(),
      game: testGame(2),
      dateTime,
    });
  }
  await expect.poll(() => app.store.getState().plays.plays).toHaveLength(2);
});
