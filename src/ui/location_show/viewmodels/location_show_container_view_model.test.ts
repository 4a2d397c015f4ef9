/*
 * Runs the location page against a test app with two locations and three plays. Each test starts
 * from a page on Home that has been read completely, and reads again where it checks the page
 * after a change.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { openPage, readAll, testApp } from '#/app/test_app';
import { updateLocations } from '#/lists/locations';
import type { LocationState } from '#/models/location_state';
import { testBackup } from '#/services/backup/test_backup';
import {
  LocationFiguresViewModel,
  LocationPlaysViewModel,
  LocationShowContainerViewModel,
} from './location_show_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
let pageApp: App;
let page: ReturnType<typeof LocationShowContainerViewModel.operations>;

beforeEach(async () => {
  // Only Date is replaced, so real timers and promises go on working while today stays 10 March.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }],
      locations: [{ name: 'Home' }, { name: 'Club' }],
      plays: [
        { gameId: 1, playDate: '2024-03-01', locationId: 1, quantity: 2 },
        { gameId: 1, playDate: '2024-03-10 20:00:00', locationId: 1, noInStats: 1 },
        { gameId: 1, playDate: '2024-03-02', locationId: 2 },
      ],
    }),
  );
  // named() searches the list in the store, so the locations must be read before the page can be
  // opened.
  await updateLocations(app);
  pageApp = openPage(app, '/location', named('Home'));
  page = LocationShowContainerViewModel.operations(pageApp);
  await read();
});
afterEach(() => {
  vi.useRealTimers();
});

const read = async () => {
  await Promise.all([
    readAll(pageApp, LocationShowContainerViewModel),
    readAll(pageApp, LocationFiguresViewModel),
  ]);
};
/**
 * The page's own selection leaves the plays out, so they are added from the view model that has
 * them.
 */
const shown = () => ({
  ...LocationShowContainerViewModel.select(pageApp.store.getState()),
  ...LocationPlaysViewModel.select(pageApp.store.getState()),
});
/**
 * The cast hides a missing location: the name must be one that is in the store.
 */
const named = (name: string) =>
  app.store.getState().locations.locations?.find(each => each.name === name) as LocationState;

test('the figures leave out what is not for statistics, the list of plays has everything', async () => {
  // The play of 1 March has quantity 2 and counts twice; the one with noInStats is only in
  // leftOut.
  expect(shown()).toMatchObject({ infoGames: [{ playsCount: 2 }], leftOut: 1 });
  expect(shown().rangeDates.at(-1)?.infoPlayer.playsCount).toBe(2);
  // The newest play comes first, and play 3 is missing because it was at the Club.
  expect(shown().plays.map(({ id }) => id)).toEqual([2, 1]);
});

test('a new name shows on the page and in its plays', async () => {
  await page.saveLocation({ ...named('Home'), name: 'Attic flat' });
  await read();
  expect(shown()).toMatchObject({
    location: { name: 'Attic flat' },
    plays: [{ location: { name: 'Attic flat' } }, {}],
  });
});

test('the plays of a deleted location stay, without one', async () => {
  await page.deleteLocation(named('Home'));
  const plays = await app.repository.playsService.getAllPlays();
  // From the newest on: the plays of 10 and 1 March lose Home, the one between them keeps the
  // Club.
  expect(plays.map(({ locationId }) => locationId)).toEqual([null, 2, null]);
});
