/*
 * Checks game nights, the dashboard of the active one, and leagues on a shared log. The setup
 * mixes finished and open entries, an id 9 that leads nowhere and empty lists, so that order,
 * lookup and standings are tested together. Each test runs an update and looks at the store.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateLeagues } from '#/lists/leagues';
import { updateMettings, updateMettingsAndActive } from '#/lists/mettings';
import { testBackup } from '#/services/backup/test_backup';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  app = await testApp();
  // The ids are deliberately out of numerical order, and 9 exists neither as a player nor as a
  // game.
  const night = { players: '3,1,9,2', games: '2,9,1', locationId: 1 };
  const league = { ...night, numberOfPlaysByGame: 2, createdDate: '2024-01-01' };
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour' },
        { id: 2, name: 'Lighthouse', visible: 0 },
      ],
      players: [
        { id: 1, name: 'Zoe' },
        { id: 2, name: 'Adam' },
        { id: 3, name: 'Mia' },
      ],
      locations: [{ id: 1, name: 'Home' }],
      plays: [
        { id: 1, gameId: 1, playDate: '2024-03-01 20:00:00', mettingId: 2, leagueId: 1 },
        { id: 2, gameId: 1, playDate: '2024-03-01 21:00:00', mettingId: 1, leagueId: 1 },
        { id: 3, gameId: 2, playDate: '2024-03-01 22:00:00', mettingId: 2, leagueId: 1 },
      ],
      playersPlays: [
        { playId: 1, playerId: 3, score: 7 },
        { playId: 1, playerId: 1, score: 9 },
        { playId: 3, playerId: 3, winner: 1 },
      ],
      mettings: [
        { id: 1, name: 'Autumn', active: 0, finished: 1, ...night },
        { id: 2, name: 'Winter', active: 1, finished: 0, ...night },
        { id: 3, name: 'Spring', active: 0, finished: 0, ...night, players: '', games: '' },
      ],
      leagues: [
        { id: 1, name: 'Autumn', completed: 1, ...league },
        { id: 2, name: 'Winter', completed: 0, ...league, games: '' },
      ],
    }),
  );
});

const names = (list: readonly Readonly<{ name: string }>[]) => list.map(({ name }) => name);

test('game nights know their people, games and place, in the order chosen', async () => {
  await updateMettings(app);
  const mettings = app.store.getState().mettings.mettings ?? [];
  // Spring and Winter are not finished and go by name; Autumn would be first by name but is over.
  expect(names(mettings)).toEqual(['Spring', 'Winter', 'Autumn']);
  const [spring, winter] = mettings;
  // The order is that of '3,1,9,2', with the unknown 9 skipped. The hidden Lighthouse is still
  // listed among the games.
  expect(names(winter?.players ?? [])).toEqual(['Mia', 'Zoe', 'Adam']);
  expect(names(winter?.games ?? [])).toEqual(['Lighthouse', 'Harbour']);
  expect(winter?.location?.name).toBe('Home');
  expect(spring).toMatchObject({ players: [], games: [] });
});

describe('the dashboard', () => {
  beforeEach(() => updateMettingsAndActive(app));

  test('shows the plays and the standings of the game night under way', () => {
    const { playsInMetting, playersMetting } = app.store.getState().dashboard;
    // Play 2 belongs to another game night. The later of the two that remain comes first.
    expect(playsInMetting?.map(({ id }) => id)).toEqual([3, 1]);
    // The lightest of the weight classes gives 3, 2 and 1 points.
    expect(playersMetting.map(({ player, score }) => [player.name, score])).toEqual([
      ['Mia', 5],
      ['Zoe', 3],
      ['Adam', 0],
    ]);
  });

  test('forgets it once it is over', async () => {
    await app.repository.mettingsService.updateMettings({ id: 2, active: 0, finished: 1 });
    await updateMettingsAndActive(app);
    // The plays of night 2 are still in the log; without an active night they must not be shown.
    expect(app.store.getState().dashboard).toMatchObject({
      activeMetting: null,
      playsInMetting: [],
      playersMetting: [],
    });
  });
});

test('leagues know how much of them has been played', async () => {
  const leagues = await updateLeagues(app);
  // Winter comes first because it is not completed. It has no games, so the plays it needs are
  // none, and the result has to be 0 and not NaN.
  expect(leagues.map(({ name, percentage }) => [name, percentage])).toEqual([
    ['Winter', 0],
    // 3 of the 4 plays that two games need.
    ['Autumn', 75],
  ]);
  expect(app.store.getState().leagues.leagues).toEqual(leagues);
});
