/*
 * Tests the view model of the game night page together with the home page, the section and the
 * form for a new night, against a repository filled from a small backup. Each test acts through
 * operations, or directly on a service, and then calls look() to read both stores again before it
 * checks them. The variables below are set anew before each test, so no test depends on another.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { openPage, readAll, testApp } from '#/app/test_app';
import { updateMettings } from '#/lists/mettings';
import { testBackup } from '#/services/backup/test_backup';
import { PlaysViewModel } from '#/ui/dashboard/viewmodels/plays_view_model';
import { MettingShowContainerViewModel } from './metting_show_container_view_model';
import { MettingsContainerViewModel } from './mettings_container_view_model';
import { MettingsNewContainerViewModel } from './mettings_new_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
/**
 * The page has an app object of its own, opened from `app`, and its state is read from there. The
 * home page and the section are checked through `app`.
 */
let pageApp: App;
let page: ReturnType<typeof MettingShowContainerViewModel.operations>;

const shown = () => MettingShowContainerViewModel.select(pageApp.store.getState());
/**
 * Fetches the night at the moment of the call. After look() it returns the new state, so tests
 * call it again instead of keeping a copy, and it throws rather than passing on a missing night.
 */
const metting = () => {
  const { metting: current } = shown();
  if (!current) throw new Error('The page shows no game night');
  return current;
};
const home = () => PlaysViewModel.select(app.store.getState()).activeMetting?.name;
/** As when the page or the home page shows again. */
const look = async () => {
  await readAll(pageApp, MettingShowContainerViewModel);
  await readAll(app, PlaysViewModel);
};

beforeEach(async () => {
  app = await testApp();
  // Shared fields of both nights. Friday overrides `active` after the spread and so starts as the
  // one under way; Ed, the fifth player, takes part in neither.
  const night = { players: '1,2,3,4', games: '1', active: 0, finished: 0 };
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour', averageweight: 2.9 }, { name: 'Attic' }],
      players: [{ name: 'Ana' }, { name: 'Bo' }, { name: 'Cy' }, { name: 'Di' }, { name: 'Ed' }],
      locations: [{ name: 'Home' }],
      plays: [{ gameId: 1, playDate: '2024-03-01 20:00:00', mettingId: 1 }],
      playersPlays: [
        { playId: 1, playerId: 1, winner: 1 },
        { playId: 1, playerId: 2, score: 10 },
        { playId: 1, playerId: 3, score: 10 },
        { playId: 1, playerId: 4, score: 5 },
      ],
      mettings: [
        { name: 'Friday', ...night, locationId: 1, active: 1 },
        { name: 'Sunday', ...night },
      ],
    }),
  );
  // The backup goes straight into the repository. The list in the store has to be read before
  // Friday can be taken from it.
  await updateMettings(app);
  const [friday] = app.store.getState().mettings.mettings ?? [];
  if (!friday) throw new Error('The game night is missing');
  pageApp = openPage(app, '/metting', friday);
  page = MettingShowContainerViewModel.operations(pageApp);
  await look();
});

test('a place in a play brings as many points as the weight of the game is worth', async () => {
  // Ana has the winner mark and no score, Bo and Cy tie on 10, Di has 5. That makes three places
  // worth 6, 4 and 2 points, and the tied players both get the full 4.
  expect(shown().players.map(({ player, score }) => [player.name, score])).toEqual([
    ['Ana', 6],
    ['Bo', 4],
    ['Cy', 4],
    ['Di', 2],
  ]);
});

test('scores that are entered elsewhere are in the standings when the page shows again', async () => {
  const [result] = await app.repository.playsService.getPlayersByPlayIds([1]);
  // Written through the service, behind the back of the page, so only the read in look() can bring
  // it in. Without the winner mark Ana has no score left and drops behind Di. The tie on place 1
  // is followed by place 2, not 3.
  if (result) await app.repository.playsService.updatePlayerPlay({ ...result, winner: 0 });
  await look();
  expect(shown().players.map(({ player, position }) => [player.name, position])).toEqual([
    ['Bo', 1],
    ['Cy', 1],
    ['Di', 2],
    ['Ana', 3],
  ]);
});

test('one game night is under way at most, and the home page knows which', async () => {
  expect(home()).toBe('Friday');
  const section = MettingsContainerViewModel.operations(app);
  // The list of the section leaves out the active Friday, so its first entry is Sunday.
  const [sunday] = MettingsContainerViewModel.select(app.store.getState()).mettings ?? [];
  if (sunday) await section.activateMetting(sunday);
  await look();
  expect(home()).toBe('Sunday');
  // Friday wasn't touched directly: activating Sunday has to switch it off.
  expect(metting().active).toBe(false);

  await page.activateMetting(metting());
  await page.finishMetting(metting());
  await look();
  expect(home()).toBeUndefined();
  // Sunday is under way again before Friday is reopened. Reopening must clear `finished` without
  // making Friday active, or two nights would compete for the home page.
  if (sunday) await section.activateMetting(sunday);
  await page.reopenMetting(metting());
  await look();
  expect(metting()).toMatchObject({ active: false, finished: false });
  expect(home()).toBe('Sunday');
});

test('an edit changes only the edited fields', async () => {
  await page.saveMetting(metting(), { name: 'Saturday', initialDate: null, location: null });
  // No look() in between, so this call still gets the night with its old name. The name stays
  // Saturday only because setPlayers writes the players and nothing else. Dropping the first of
  // four leaves three in the standings.
  await page.setPlayers(metting(), metting().players.slice(1));
  await look();
  expect(metting()).toMatchObject({ name: 'Saturday', location: null, active: true });
  expect(metting().games).toHaveLength(1);
  expect(shown().players).toHaveLength(3);
});

test('a deleted game night is gone from the home page, and its plays stay', async () => {
  await page.deleteMetting(metting());
  await look();
  expect(home()).toBeUndefined();
  // The play outlives its night and merely loses the link to it.
  expect(await app.repository.playsService.getAllPlays()).toMatchObject([{ mettingId: null }]);
});

test('a game night that could not be stored is stored once by the next tap', async () => {
  const form = openPage(app, '/new-metting', { initialDate: '2024-03-08', name: 'Next one' });
  const { save, onPlayers } = MettingsNewContainerViewModel.operations(form);
  const select = () => MettingsNewContainerViewModel.select(form.store.getState());
  // The name came with the navigation and counts as filled in; only the players are still missing.
  expect(select().missing).toEqual({ name_challenge: false, players: true });
  onPlayers(metting().players);
  expect(select().missing).toEqual({ name_challenge: false, players: false });
  const { mettingsService } = app.repository;
  // Only the first call is rejected. Later calls reach the real method, so the retry below does
  // store a row.
  vi.spyOn(mettingsService, 'addMettings').mockRejectedValueOnce(new Error('No room'));
  await expect(save()).rejects.toThrow('No room');
  // After the failure the form keeps its input and is no longer busy; a busy flag left on would
  // block the next try.
  expect(select()).toMatchObject({ name: 'Next one', isAddingPlay: false });
  // Two saves at once stand for a double tap. The list below must contain "Next one" a single
  // time.
  await Promise.all([save(), save()]);
  expect((await mettingsService.getMettings()).map(({ name }) => name)).toEqual([
    'Friday',
    'Next one',
    'Sunday',
  ]);
});
