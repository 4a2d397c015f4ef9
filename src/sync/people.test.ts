import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { testServices } from '#/modules/jobs/test_services';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { performDownloadBGG } from '#/sync/import_bgg';
import { readPeople } from '#/sync/people';
import type { Account } from '../../fake_bgg/accounts';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();

test('a BGG user is one person, with capitals or without', async () => {
  const app = await testApp();
  const friend = { name: 'My friend', bggUsername: 'Nora' };
  await app.repository.backupService.restoreBackup(testBackup({ players: [friend] }));
  const players = [
    { name: 'Nora B.', username: 'nora' },
    { name: 'Otto', username: 'Otto' },
    { name: 'Otto C.', username: 'otto' },
  ] as unknown as PlayRef['players'];
  const find = await (await readPeople(app.repository, [{ players }])).findOrAdd(players);
  expect(players.map(player => find(player).name)).toEqual(['My friend', 'Otto', 'Otto']);
});

test('a player who is new in a play on BGG is the person of that name here', async () => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(testBackup({ players: [{ name: 'Eva' }] }));
  const player = { name: 'eva', username: 'eva1' };
  expect((await readPeople(app.repository)).find([player])(player)?.id).toBe(1);
});

test('the log knows the BGG user of that name who plays most often', async () => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(testBackup({ players: [{ name: 'Eva' }] }));
  const players = ['eva1', 'eva2', 'eva2'].map(username => ({
    name: 'Eva',
    username,
  })) as unknown as PlayRef['players'];
  const find = await (await readPeople(app.repository, [{ players }])).findOrAdd(players);
  expect(players.map(player => find(player).id === 1)).toEqual([false, true, true]);
});

test.each([
  ['whom the log does not know', []],
  ['one of whom the log knows', [{ name: 'Ana' }]],
  ['one of whom the log knows by the user name', [{ name: 'Ana', bggUsername: 'ana1' }]],
])('who sits beside a namesake is somebody else: two %s', async (_, known) => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(testBackup({ players: known }));
  const meet = async () => {
    const table = ['', 'ana1'].map(username => ({ name: 'Ana', username }));
    const people = await readPeople(app.repository, [{ players: table as never }]);
    return table.map((await people.findOrAdd(table)).bind(null)).map(({ id }) => id);
  };
  const first = await meet();
  expect(new Set(first).size).toBe(2);
  expect(await meet()).toEqual(first);
});

test('two BGG users of one name are two people, and stay who they are', async () => {
  const app = await testServices(service.newClient);
  const players = [{ name: 'Ana' }, { name: 'Tom' }];
  await app.repository.backupService.restoreBackup(testBackup({ players }));
  const demo = service.bgg.world.accounts[0] as Account;
  const [like] = demo.plays;
  if (!like?.players[0]) throw new Error('No play');
  const seat = like.players[0];
  /** Logs a play with these people there, and gives who they are here, with their points. */
  const play = async (
    id: number,
    ...people: readonly (readonly [name: string, user: string])[]
  ) => {
    const seats = people.map(([name, username], index) => {
      const position = String(index + 1);
      return { ...seat, name, username, position, score: position };
    });
    demo.plays = [{ ...like, id, players: seats }, ...(id === 1 ? [] : demo.plays)];
    expect(await performDownloadBGG(app)).toBe('completed');
    const plays = await PlaysModule.getAllPlays(app);
    const results = plays.find(({ bggPlayId }) => bggPlayId === id)?.players ?? [];
    return results.map(({ player, score }) => [player.id, score]);
  };

  expect(await play(1, ['Ana', 'ana1'])).toEqual([[1, 1]]);
  const [[other] = [], ...others] = await play(
    2,
    ['Ana', 'ana2'],
    ['Ana', 'ana1'],
    ['Ana', 'Ana2'],
  );
  expect(other).not.toBe(1);
  expect(others).toEqual([
    [1, 2],
    [other, 3],
  ]);
  // These two cannot be told apart, but both have their points.
  expect(await play(3, ['Tom', ''], ['Tom', ''], ['Ana', ''])).toEqual([
    [2, 1],
    [2, 2],
    [1, 3],
  ]);
  const count = (await app.repository.playersService.getPlayers()).length;
  expect(await play(4, ['Ana', 'ana1'], ['Ana', 'ana2'])).toEqual([
    [1, 1],
    [other, 2],
  ]);
  expect(await app.repository.playersService.getPlayers()).toHaveLength(count);
});
