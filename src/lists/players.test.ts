/*
 * Checks the play counts of people, the owner of the device and the owner's h-index on a log of
 * three plays. Zoe is the owner; one of her plays is marked noInStats, and the last play took
 * place without her. The tests run the updates and read the store.
 */
import { beforeEach, expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateHIndexMe, updateMe, updatePlayers } from '#/lists/players';
import { testBackup } from '#/services/backup/test_backup';

let app: Awaited<ReturnType<typeof testApp>>;

/**
 * The id is also the day of the month, so it must have one digit, and a higher id means a later
 * play.
 */
const play = (id: number, gameId: number, values: object = {}) => ({
  id,
  gameId,
  playDate: `2024-03-0${id} 18:00:00`,
  ...values,
});

beforeEach(async () => {
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour' },
        { id: 2, name: 'Lighthouse' },
      ],
      players: [
        { id: 1, name: 'Zoe', me: 1 },
        { id: 2, name: 'Adam' },
        { id: 3, name: 'Mia' },
        { id: 4, name: '', isAnonymous: 1 },
      ],
      plays: [play(1, 1, { quantity: 3 }), play(2, 2, { noInStats: 1 }), play(3, 1)],
      playersPlays: [
        { playId: 1, playerId: 1 },
        { playId: 1, playerId: 2 },
        { playId: 2, playerId: 1 },
        { playId: 3, playerId: 2 },
        { playId: 3, playerId: 4 },
      ],
    }),
  );
});

test('shows the people with their plays, and the owner of the device', async () => {
  await Promise.all([updatePlayers(app), updateMe(app)]);
  const shown = () =>
    app.store.getState().players.players?.map(({ name, countPlays }) => [name, countPlays]);
  // Zoe has 3 + 1 plays, the one with noInStats included, and Adam 3 + 1 as well. Mia never played
  // and is listed with 0; the anonymous player is not listed.
  expect(shown()).toEqual([
    ['Adam', 4],
    ['Mia', 0],
    ['Zoe', 4],
  ]);
  expect(app.store.getState().me).toMatchObject({ name: 'Zoe', countPlays: 4 });
});

test('forgets the owner who was deleted', async () => {
  await updateMe(app);
  await app.repository.playersService.deletePlayerById(1);
  expect(await updateMe(app)).toBeNull();
  expect(app.store.getState().me).toBeNull();
});

test('an old play changes the h-index, though the last play is still the same', async () => {
  const shown = async () => {
    await updateHIndexMe(app);
    const { hIndexMePlayer, hIndexProgressMePlayer, lastPlayDate } = app.store.getState().players;
    return [hIndexMePlayer, hIndexProgressMePlayer, lastPlayDate];
  };
  // Two games with two plays each make 2. One play is there for 1, and two of the other three.
  expect(await shown()).toEqual([1, 1 + 2 / 3, '2024-03-03 18:00:00']);
  // Play 2 now counts twice, so Zoe's games have 3 and 2 plays. That makes 2; the next step needs
  // nine plays, four of which are there for 2, and one of the other five is reached.
  await app.repository.playsService.updatePlayQuantity(2, 2);
  expect(await shown()).toEqual([2, 2 + 1 / 5, '2024-03-03 18:00:00']);
});
