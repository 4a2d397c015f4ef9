import { beforeEach, expect, test, vi } from 'vitest';
import { eachStatus } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import { EitherRef } from '#/models/responses/either_ref';
import { BoardgameModule } from '#/modules/boardgame_module';
import { upddatePlaysNoWinStats } from '#/modules/jobs/plays_no_win_stats';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { PlaysNewState } from '#/store/new_play';
import { performDownloadBGG } from '#/sync/import_bgg';
import { startSendingChanges } from '#/sync/start_sending';
import { allSent } from '#/sync/test_uploads';
import { performUploadBGG } from '#/sync/upload_bgg';
import type { Account } from '../../fake_bgg/accounts';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let nora: Account;
let app: TestServices;

const addedDate = '2024-01-01 00:00:00';
const mine = { own: 1, wanttoplay: 1, myRating: 7.5, notes: 'Sleeved' };

beforeEach(async () => {
  app = await testServices(service.newClient);
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'nora', password: 'meeple' }));
  nora = service.bgg.world.accounts.find(({ username }) => username === 'nora') as Account;
  nora.plays = nora.plays.slice(0, 5);
  const linked = nora.collection.at(-1);
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { name: 'New here', bggId: 2, addedDate, ...mine },
        { name: 'Known there', bggId: 1, addedDate },
        { name: 'Hidden', bggId: 3, visible: 0, own: 1, addedDate },
        { name: 'Private', bggId: 0, own: 1, addedDate },
        { name: 'Linked', bggId: linked?.gameId, bggCollId: linked?.collid, addedDate },
      ],
      players: [{ name: 'Ana' }],
      plays: [
        { playDate: '2024-03-07 20:00:00', gameId: 1, notes: 'offline' },
        { playDate: '2024-03-06 20:00:00', gameId: 3 },
        { playDate: '2024-03-05 20:00:00', gameId: 4 },
      ],
      playersPlays: [{ playId: 1, playerId: 1, score: 12, winner: 1 }],
    }),
  );
});

const upload = () => performUploadBGG(app);
const getLog = () => app.repository.backupService.getBackup();
const getGame = (id: number) => app.repository.gamesService.getGameById(id);
const posts = () => service.bgg.requests.filter(({ path }) => path.startsWith('/geek'));
const entryOf = (gameId: number) => nora.collection.filter(item => item.gameId === gameId);

test('what was changed here without a note is sent, too, before BGG is said to have all', async () => {
  const [play] = nora.plays;
  Object.assign(play ?? {}, { location: 'Club', quantity: 1 });
  await performDownloadBGG(app);
  const { backupService, importService, playsService } = app.repository;
  const row = (await playsService.getAllPlays()).find(({ bggPlayId }) => bggPlayId === play?.id);
  await importService.updatePlays([[row?.id ?? 0, { locationId: null }]]);
  await performUploadBGG(app);
  expect(nora.plays.find(({ id }) => id === play?.id)?.location).toBe('');

  const { bggChanges: _, ...log } = await backupService.getBackup();
  await backupService.restoreBackup({ ...log, bggChanges: [] });
  await importService.updatePlays([[row?.id ?? 0, { length: 4711 }]]);
  await performUploadBGG(app);
  expect(app.progress.progress.subtitle).toMatch(/something else about \d+ of your plays/);
});

test('whoever was added here is sent again if another phone has written over it', async () => {
  await performDownloadBGG(app);
  const [listed] = nora.plays;
  const before = listed?.players ?? [];
  const row = (await PlaysModule.getAllPlays(app)).find(
    ({ bggPlayId }) => bggPlayId === listed?.id,
  );
  await PlaysModule.update(app, row ?? { id: 0 }, tx =>
    tx.playsService.addPlayerPlay({ playId: row?.id ?? 0, playerId: 1 }),
  );
  await allSent();
  const there = () => nora.plays.find(({ id }) => id === listed?.id);
  const namesOf = () => there()?.players.map(({ name }) => name);
  expect(namesOf()).toContain('Ana');
  const hugo = { ...before[0], name: 'Hugo', username: '' };
  Object.assign(there() ?? {}, { players: [...before, hugo] });

  await performDownloadBGG(app);
  expect(await upload()).toBe('completed');
  expect(namesOf()).toEqual(expect.arrayContaining(['Ana', 'Hugo']));
});

test('BGG gets what it lacks, once, and an import afterwards loses nothing', async () => {
  const games = nora.collection.length;
  expect(await upload()).toBe('completed');
  expect(nora.collection).toHaveLength(games + 1);
  expect(entryOf(2)).toMatchObject([
    { flags: { own: true, wanttoplay: true, want: false }, rating: 7.5, comment: 'Sleeved' },
  ]);
  expect(nora.plays).toHaveLength(7);
  expect(service.bgg.requests.filter(({ path }) => path === '/login/api/v1')).toHaveLength(1);
  expect(nora.plays.filter(({ gameId }) => gameId === 2)).toMatchObject([
    { date: '2024-03-07', comments: 'offline', players: [{ name: 'Ana', score: '12', win: true }] },
  ]);

  service.bgg.requests.length = 0;
  expect(await upload()).toBe('completed');
  expect(posts()).toEqual([]);

  const before = await getLog();
  expect(await performDownloadBGG(app)).toBe('completed');
  const after = await getLog();
  expect(await getGame(1)).toMatchObject({ ...mine, visible: 1 });
  expect(after.plays.filter(({ id }) => id <= 3)).toEqual(before.plays);
  expect(after.plays).toHaveLength(1 + nora.plays.length);
  expect(after.games.filter(({ bggId }) => bggId === 2)).toHaveLength(1);
});

test('an upload that breaks off is completed by the next one, whatever was imported between', async () => {
  // The game is added, but the connection breaks before its status is sent.
  const send = vi.spyOn(app.bgg, 'updateGame');
  send.mockResolvedValue(EitherRef.error({ kind: 'NO_ANSWER' }));
  expect(await upload()).toBe('failed');
  expect(app.progress.progress).toMatchObject({
    title: 'Not everything reached BGG',
    failed: true,
  });
  expect(entryOf(2)).toMatchObject([{ flags: { own: false }, rating: null, comment: '' }]);
  send.mockRestore();

  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await getGame(1)).toMatchObject(mine);
  expect(await upload()).toBe('completed');
  expect(entryOf(2)).toMatchObject([{ flags: { own: true }, rating: 7.5, comment: 'Sleeved' }]);
});

test.each<[string, () => Promise<unknown>]>([
  ['everything is sent', async () => expect(await upload()).toBe('completed')],
  [
    'it is added once more',
    async () => {
      await BoardgameModule.save(app, 5, { ...eachStatus(() => false), wishlistpriority: 3 });
      await allSent();
    },
  ],
])('what was said here of a game stays and gets to its entry on BGG when %s', async (_, send) => {
  const here = { own: 1, prevowned: 0 };
  const changes = { bggId: 5, ...here, notes: 'Sleeved' };
  await app.repository.importService.updateGames([[2, changes]]);
  const [entry] = entryOf(5);
  const flags = eachStatus(status => status === 'prevowned');
  Object.assign(entry ?? {}, { flags, comment: 'Sold', rating: 6 });
  await send();
  const notes = expect.stringMatching(/^Sold.*Sleeved$/s);
  expect(await getGame(2)).toMatchObject({ ...here, notes, myRating: 6, bggCollId: entry?.collid });
  expect(entryOf(5)).toMatchObject([
    {
      flags: { own: true, prevowned: false },
      comment: notes,
      rating: 6,
    },
  ]);
});

test.each<[string, number, () => Promise<unknown>]>([
  ['an entry of another account', 1, async () => expect(await upload()).toBe('completed')],
  [
    'the time before it left the collection',
    0,
    async () => {
      await BoardgameModule.save(app, 5, { ...eachStatus(() => false), wishlistpriority: 3 });
      await allSent();
    },
  ],
])('what BGG says of a game stays when that here comes from %s', async (_, visible, send) => {
  const old = { bggId: 5, bggCollId: 4711, visible, notes: 'Years ago', myRating: 4 };
  await app.repository.importService.updateGames([[2, old]]);
  const [entry] = entryOf(5);
  Object.assign(entry ?? {}, { comment: 'Sleeved', rating: 9 });
  await send();
  expect(entryOf(5)).toMatchObject([{ comment: 'Sleeved', rating: 9 }]);
  expect(await getGame(2)).toMatchObject({ visible: 1, bggCollId: entry?.collid });
});

test('of two copies on BGG a game gets the one that says the same, and changes neither', async () => {
  const [sold, kept] = entryOf(1);
  Object.assign(sold ?? {}, { flags: eachStatus(status => status === 'prevowned') });
  const copies = structuredClone(entryOf(1));
  await app.repository.importService.updateGames([[2, { own: 1, bggCollId: 4711 }]]);
  expect(await upload()).toBe('completed');
  expect(await getGame(2)).toMatchObject({ own: 1, bggCollId: kept?.collid, copies: 2 });
  expect(entryOf(1)).toEqual(copies);
});

test('what a log of an older version has in another account stays there alone', async () => {
  // One more is in this account, and BGG's answer was lost.
  const [known] = nora.plays;
  if (!known) throw new Error('Nora has no plays');
  const sent = { gameId: 2, date: '2024-03-06', players: [], comments: '', location: '' };
  nora.plays = [
    { ...known, ...sent, length: 0, quantity: 1, incomplete: false, nowinstats: false },
  ];
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'A friend’s', bggId: 2, bggCollId: 4711, own: 1 }],
      plays: [
        { playDate: '2024-03-07 20:00:00', gameId: 1, bggPlayId: 999 },
        { playDate: '2024-03-06 20:00:00', gameId: 1 },
      ],
    }),
  );
  expect(await upload()).toBe('completed');
  expect(posts()).toEqual([]);
  await performDownloadBGG(app);
  expect(await getGame(1)).toMatchObject({ visible: 1 });
  expect(await upload()).toBe('completed');
  expect(posts()).toEqual([]);
});

test('a game whose entry is gone from BGG gets there, though the first try failed', async () => {
  await app.repository.importService.updateGames([[1, { bggCollId: 4711 }]]);
  const failure = EitherRef.error({ kind: 'NO_ANSWER' });
  vi.spyOn(app.bgg, 'addGame').mockResolvedValueOnce(failure).mockResolvedValueOnce(failure);
  expect(await upload()).toBe('failed');
  await allSent();
  expect(entryOf(2)).toMatchObject([{ flags: { own: true }, rating: 7.5, comment: 'Sleeved' }]);
});

test('what BGG took lately but does not list is no success, and is not added twice', async () => {
  expect(await upload()).toBe('completed');
  const sent = nora.plays;
  nora.plays = sent.filter(({ comments }) => comments !== 'offline');
  service.bgg.requests.length = 0;
  expect(await upload()).toBe('failed');
  expect(posts()).toEqual([]);
  nora.plays = sent;
  expect(await upload()).toBe('completed');
});

test('with two accounts on one device, each gets its own changes and deletions, and no other', async () => {
  const hanna = service.bgg.world.accounts.find(({ username }) => username === 'hanna') as Account;
  const use = (username: string) =>
    app.store.dispatch(UsernameCollectionBGGAction({ username, password: 'meeple' }));
  await performDownloadBGG(app);
  await upload();
  use('hanna');
  expect(await performDownloadBGG(app, { confirm: async () => true })).toBe('completed');
  const [edited, deleted] = nora.plays.map(({ id }) => id);
  const find = async (id?: number) => {
    const rows = await app.repository.playsService.getAllPlays();
    return rows.find(({ bggPlayId }) => bggPlayId === id) as { id: number };
  };
  const play = await find(edited);
  await PlaysModule.update(app, play, tx => tx.playsService.updatePlayNotes(play.id, 'Hers'));
  await PlaysModule.delete(app, await find(deleted));
  const game = (await getGame(1)) as never;
  const _added = await PlaysModule.save(app, { ...PlaysNewState.init(), game });
  await allSent();

  const before = structuredClone(nora.plays);
  const [here, there] = [(await getLog()).plays.length, hanna.plays.length];
  const ask = vi.fn(async () => true);
  expect(await performUploadBGG(app, ask)).toBe('completed');
  await allSent();
  expect(ask).not.toHaveBeenCalled();
  expect(nora.plays).toEqual(before);
  expect([(await getLog()).plays.length, hanna.plays.length]).toEqual([here, there]);

  use('nora');
  startSendingChanges(app);
  await allSent();
  expect(nora.plays).toHaveLength(before.length - 1);
  expect(nora.plays.find(({ id }) => id === edited)?.comments).toBe('Hers');
  expect(hanna.plays).toHaveLength(there);
});

test.each([
  { what: 'go here, too', answer: true, here: -1, there: 0 },
  { what: 'get there again', answer: false, here: 0, there: 1 },
  { what: 'stay as they are without an answer', answer: null, here: 0, there: 0 },
])('plays that were deleted on BGG $what', async ({ answer, here, there }) => {
  const [deleted] = nora.plays;
  await performDownloadBGG(app);
  await upload();
  nora.plays = nora.plays.filter(play => play !== deleted);
  const [plays, playsThere] = [(await getLog()).plays.length, nora.plays.length];
  const ask = vi.fn(async () => answer);
  expect(await performUploadBGG(app, ask)).toBe('completed');
  const game = service.bgg.world.games.get(deleted?.gameId ?? 0);
  const named = expect.stringContaining(`\n${game?.name}, `);
  expect(ask.mock.calls).toEqual([[named]]);
  const { subtitle } = app.progress.progress;
  if (answer === null) expect(subtitle).toEqual(named);
  else expect(subtitle).not.toEqual(named);
  expect((await getLog()).plays).toHaveLength(plays + here);
  expect(nora.plays).toHaveLength(playsThere + there);
  await performDownloadBGG(app);
  expect((await getLog()).plays).toHaveLength(plays + here);
});

test('a play that is logged while the upload asks for those on BGG gets there once', async () => {
  const load = app.bgg.userAllPagesPlays;
  vi.spyOn(app.bgg, 'userAllPagesPlays').mockImplementation(async (...asked) => {
    const answer = await load.apply(app.bgg, asked);
    const [game] = await app.repository.gamesService.getGamesByBGGIds([1]);
    const _play = await PlaysModule.save(app, { ...PlaysNewState.init(), game: game as never });
    await allSent();
    return answer;
  });
  expect(await upload()).toBe('completed');
  expect(nora.plays.filter(({ comments }) => comments === '#Ludorin')).toHaveLength(1);
});

test('a new play that BGG does not list yet gets there once, though an edit of it failed', async () => {
  service.bgg.lag();
  const [game] = await app.repository.gamesService.getGamesByBGGIds([1]);
  const play = await PlaysModule.save(app, { ...PlaysNewState.init(), game: game as never });
  const id = play?.id ?? 0;
  await allSent();
  service.bgg.next({ match: '/geekplay.php', status: 500 });
  await PlaysModule.update(app, { id }, ({ playsService }) =>
    playsService.updatePlayNotes(id, 'edited'),
  );
  await allSent();
  await upload();
  const added = nora.plays.filter(({ comments }) => ['edited', '#Ludorin'].includes(comments));
  expect(added).toMatchObject([{ comments: 'edited' }]);
});

test('a pause that BGG asks for is made, and everything gets there', async () => {
  service.bgg.next({ match: '/geekplay.php', status: 429, times: 3 });
  expect(await upload()).toBe('completed');
  expect(nora.plays).toHaveLength(7);
});

test('one play that BGG refuses keeps no other from getting there', async () => {
  service.bgg.next({ match: '/geekplay.php', status: 200, body: '{"error":"Not today"}' });
  expect(await upload()).toBe('failed');
  expect(nora.plays).toHaveLength(6);
  expect(await upload()).toBe('completed');
  expect(nora.plays).toHaveLength(7);
});

test('a game that BGG does not list yet is added once, however often the user tries', async () => {
  service.bgg.lag();
  expect(await upload()).toBe('failed');
  expect(await upload()).toBe('failed');
  service.bgg.lag(0);
  expect(await upload()).toBe('completed');
  expect(entryOf(2)).toMatchObject([{ flags: { own: true }, rating: 7.5, comment: 'Sleeved' }]);
});

test('a game that is sent by itself at the same time is added once', async () => {
  service.bgg.next({ match: '/xmlapi2/collection', status: 500, times: 5 });
  const status = { ...eachStatus(status => status === 'own'), wishlistpriority: 3 };
  const _game = await BoardgameModule.save(app, 300, status);
  await allSent();
  expect(entryOf(300)).toEqual([]);

  const addGame = app.bgg.addGame;
  const adding = vi.spyOn(app.bgg, 'addGame').mockImplementation(async (...asked) => {
    const calls = adding.mock.calls.length;
    if (asked[1] === 300 && entryOf(300).length === 0) {
      startSendingChanges(app);
      const isAskedAgain = () => expect(adding.mock.calls.length).toBeGreaterThan(calls);
      await vi.waitFor(isAskedAgain, { timeout: 500 }).catch(() => {});
    }
    return addGame(...asked);
  });
  expect(await upload()).toBe('completed');
  await allSent();
  expect(entryOf(300)).toMatchObject([{ flags: { own: true } }]);
});

test.each([
  ['before its turn', 'awaitCollection'],
  ['while it is sent', 'addGame'],
] as const)('a game that is deleted %s does not stay on BGG', async (_, moment) => {
  const ask = app.bgg[moment] as (...asked: unknown[]) => Promise<never>;
  vi.spyOn(app.bgg, moment).mockImplementationOnce(async (...asked: unknown[]) => {
    const answer = await ask.apply(app.bgg, asked);
    await BoardgameModule.delete(app, GameState.fromRepository((await getGame(1)) as never));
    return answer;
  });
  expect(await upload()).toBe('completed');
  await allSent();
  expect(entryOf(2)).toEqual([]);
});

test('a wrong password is tried once', async () => {
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'nora', password: 'wrong' }));
  expect(await upload()).toBe('failed');
  expect(app.progress.progress.subtitle).toBe(
    'Wrong BGG username or password. Check both and try again.',
  );
  expect(service.bgg.requests).toHaveLength(1);
});

test('plays leave the statistics here and on BGG, which does not get those that it lacks', async () => {
  await performDownloadBGG(app);
  const { playsService } = app.repository;
  const rows = await playsService.getAllPlays();
  const known = rows.find(({ bggPlayId }) => bggPlayId === nora.plays[0]?.id);
  const plays = nora.plays.length;
  const ids = [1, known?.id ?? 0];
  expect(await upddatePlaysNoWinStats(app, ids, true)).toBe('completed');
  expect(await playsService.getPlaysByIds(ids)).toMatchObject([{ noInStats: 1 }, { noInStats: 1 }]);
  expect(nora.plays[0]?.nowinstats).toBe(true);
  expect(nora.plays).toHaveLength(plays);
  const asked = service.bgg.requests.length;
  expect(await upddatePlaysNoWinStats(app, [1], false)).toBe('completed');
  expect(service.bgg.requests).toHaveLength(asked);

  service.bgg.next({ match: '/login/api/v1', status: 503, times: 9 });
  expect(await upddatePlaysNoWinStats(app, ids, false)).toBe('completed');
  expect(app.progress.progress.subtitle).toBe('1 change hasn’t reached BGG yet');
  expect(await playsService.getPlaysByIds(ids)).toMatchObject([{ noInStats: 0 }, { noInStats: 0 }]);
});
