/*
 * Checks the numbers for one month, six months and all time on a log whose plays lie right at the
 * edges of these periods. The rows also hold a play with a quantity, an automa and an anonymous
 * player, so that each count differs from a plain count of rows.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { testBackup } from '#/services/backup/test_backup';
import { StatsMonthViewModel } from './stats_month_view_model';

afterEach(() => {
  vi.useRealTimers();
});

test('each period counts the plays of its days, which are whole', async () => {
  // Noon on the last day: the play at 20:00 is still to come, but it counts because the day is
  // taken as a whole.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-06-30T12:00:00') });
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour' },
        { id: 2, name: 'Attic' },
      ],
      plays: [
        { gameId: 1, playDate: '2024-06-30 20:00:00' },
        { gameId: 1, playDate: '2024-06-30', locationId: 1 },
        { gameId: 2, playDate: '2024-06-01', quantity: 3, locationId: 1 },
        { gameId: 1, playDate: '2024-05-31 23:59:00' },
        { gameId: 1, playDate: '2024-01-02 23:59:00' },
        { gameId: 2, playDate: '2024-01-01', locationId: 2 },
      ],
      players: [
        { name: 'Zoe' },
        { name: 'Adam' },
        { name: 'Mia' },
        { name: '', isAutoma: 1 },
        { name: '', isAnonymous: 1 },
      ],
      locations: [{ name: 'Home' }, { name: 'Club' }],
      playersPlays: [
        { playId: 2, playerId: 1 },
        { playId: 2, playerId: 2 },
        { playId: 2, playerId: 4 },
        { playId: 2, playerId: 5 },
        { playId: 3, playerId: 2 },
        { playId: 4, playerId: 3 },
      ],
    }),
  );
  await readAll(app, StatsMonthViewModel);
  const { oneMonth, sixMonths, general } = StatsMonthViewModel.select(app.store.getState());
  // The games are cut down to name and number of plays, which is all that is compared.
  const shown = [oneMonth, sixMonths, general].map(info => ({
    ...info,
    games: info?.games.map(({ game, playsCount }) => [game.name, playsCount]),
  }));
  // June has two plays of Harbour and three of Attic, which makes 5; the play of 31 May at 23:59
  // is outside. It is the sixth play of the six months, which leave out 2 January, and all time
  // adds the two of January for 8. The players in June are Zoe and Adam, without the automa and
  // the anonymous one; Mia joins with the play in May. Club is only in the play of 1 January, so
  // only the last count has two locations.
  expect(shown).toEqual([
    {
      countPlays: 5,
      countPlayers: 2,
      countGames: 2,
      countLocations: 1,
      games: [
        ['Attic', 3],
        ['Harbour', 2],
      ],
    },
    {
      countPlays: 6,
      countPlayers: 3,
      countGames: 2,
      countLocations: 1,
      games: [
        ['Harbour', 3],
        ['Attic', 3],
      ],
    },
    {
      countPlays: 8,
      countPlayers: 3,
      countGames: 2,
      countLocations: 2,
      games: [
        ['Harbour', 4],
        ['Attic', 4],
      ],
    },
  ]);
});
