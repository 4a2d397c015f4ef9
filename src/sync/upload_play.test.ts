import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { eventually } from '#/async/test_eventually';
import { getDateStringDB, now } from '#/extensions/date_time';
import { PlayTexts, type PlayVersion } from '#/models/play_texts';
import { testPlayer } from '#/models/test_records';
import { loadBGGCollection, logoutBGG } from '#/modules/bgg_account';
import { createBackup } from '#/modules/create_backup';
import { performRestoreBackupLudorin } from '#/modules/jobs/restore_backup';
import type { TestServices } from '#/modules/jobs/test_services';
import { createLocation, deleteLocation } from '#/modules/locations';
import { createPlayer, deletePlayer, newPerson, savePlayer } from '#/modules/new_player';
import { PlaysModule } from '#/modules/plays_module';
import { readPlay } from '#/modules/read_plays';
import { type HttpClient, HttpError } from '#/platform/http_client';
import { writeBackup } from '#/services/backup/backup_files';
import { testBackup } from '#/services/backup/test_backup';
import { noteBeforeSending } from '#/sync/before_sending';
import { push } from '#/sync/merge';
import { recognisePlays } from '#/sync/sent_plays';
import { sendChangesOnReturn, startSendingChanges } from '#/sync/start_sending';
import { allSent, newcomer, newcomersApp, savePlay } from '#/sync/test_uploads';
import type { PlayPlayer } from '../../fake_bgg/accounts';
import { oddAnswers } from '../../fake_bgg/faults';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: TestServices;
/** 'deaf': requests arrive, and the answers to forms are lost. */
let connection: 'good' | 'none' | 'deaf';

const createHttpClient = (): HttpClient => {
  const client = service.newClient();
  return {
    ...client,
    async send(request) {
      const name = request.path.join('/');
      if (connection === 'none') throw new HttpError('unreachable', name);
      const answer = await client.send(request);
      if (connection === 'deaf' && request.form) throw new HttpError('timeout', name);
      return answer;
    },
  };
};

beforeEach(async () => {
  vi.useRealTimers();
  connection = 'good';
  app = await newcomersApp(createHttpClient);
});

/** What is still being sent would arrive in the next test. */
afterEach(allSent);

const playsOnBgg = () => service.bgg.world.accounts[1]?.plays ?? [];

/** The play is there, in the end, and nothing follows that would add it again. */
async function expectOnBgg(id: number, comments: string) {
  const check = async () =>
    expect(playsOnBgg()).toMatchObject([{ comments, id: await storedId(id) }]);
  await eventually(check);
  await allSent();
  await check();
}

const edit = (id: number, notes: string) =>
  PlaysModule.update(app, { id }, ({ playsService }) => playsService.updatePlayNotes(id, notes));

const storedId = async (id: number) =>
  (await app.repository.playsService.getPlayById(id))?.bggPlayId;

async function noteAsSent(id: number, version: PlayVersion, date?: string): Promise<void> {
  const { bggChangesService } = app.repository;
  const change = await bggChangesService.getChange('play', id);
  if (!change) throw new Error('Nothing was noted');
  await bggChangesService.setData(change, { ...change.data, ...push(change.data, version, date) });
}

describe('a play is on BGG once, as it was edited last', () => {
  test('when it was saved and edited without a connection', async () => {
    connection = 'none';
    const { id } = await savePlay(app);
    await edit(id, 'first');
    await allSent();
    connection = 'good';
    await Promise.all([edit(id, 'second'), edit(id, 'third')]);

    await expectOnBgg(id, 'third');
  });

  test('when it is edited while it is still being sent for the first time', async () => {
    service.bgg.next({ match: '/geekplay.php', delayMs: 100 });
    const play = await savePlay(app);
    await eventually(() => expect(service.bgg.requests).toHaveLength(2));
    await edit(play.id, 'first');
    await edit(play.id, 'second');

    await expectOnBgg(play.id, 'second');
  });

  test('when BGG got it and the answer was lost', async () => {
    connection = 'deaf';
    const { id } = await savePlay(app);
    await allSent();
    expect(await storedId(id)).toBeNull();
    connection = 'good';
    await edit(id, 'later');

    await expectOnBgg(id, 'later');
  });

  test('when it was saved offline, as soon as the connection is back', async () => {
    const _signsIn = await savePlay(app);
    await allSent();
    vi.stubGlobal('navigator', { onLine: false });
    const fetching = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('No network'));
    await savePlay(app);
    await allSent();
    fetching.mockRestore();
    vi.unstubAllGlobals();

    startSendingChanges(app);
    await allSent();
    expect(playsOnBgg()).toHaveLength(2);
  });

  test('when something else answered in place of BGG', async () => {
    const body = '<html>Sign in to the hotel’s network</html>';
    service.bgg.next({ match: '/geekplay.php', isCarriedOut: true, status: 200, body });
    const { id } = await savePlay(app);
    await allSent();
    await edit(id, 'later');

    await expectOnBgg(id, 'later');
  });

  test('when the answer was lost and BGG does not list it yet', async () => {
    service.bgg.lag();
    connection = 'deaf';
    const { id } = await savePlay(app);
    await allSent();
    connection = 'good';
    await edit(id, 'too soon');
    await allSent();
    expect(playsOnBgg()).toHaveLength(1);

    service.bgg.lag(0);
    await edit(id, 'later');
    await expectOnBgg(id, 'later');
  });

  test('when BGG lists it only a while after the next start', async () => {
    service.bgg.lag();
    connection = 'deaf';
    const { id } = await savePlay(app);
    await allSent();
    connection = 'good';
    startSendingChanges(app, 50);
    await eventually(() => expect(service.bgg.requests.at(-1)?.path).toBe('/xmlapi2/plays'));

    service.bgg.lag(0);
    await expectOnBgg(id, '#Ludorin');
  });

  test('when it never arrived, and BGG has had the time to list it', async () => {
    service.bgg.next({ match: '/geekplay.php', status: 502 });
    const { id } = await savePlay(app);
    await allSent();
    await edit(id, 'too soon');
    await allSent();
    expect(playsOnBgg()).toEqual([]);

    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 10 * 60_000 });
    startSendingChanges(app);
    await expectOnBgg(id, 'too soon');
  });

  test('when it never arrived, and the clock was a day ahead then', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 24 * 60 * 60_000 });
    service.bgg.next({ match: '/geekplay.php', status: 502 });
    const { id } = await savePlay(app);
    await allSent();
    vi.setSystemTime(Date.now() - 24 * 60 * 60_000);
    startSendingChanges(app);
    await allSent();
    expect(playsOnBgg()).toEqual([]);
    vi.setSystemTime(Date.now() + 11 * 60_000);
    startSendingChanges(app);
    await expectOnBgg(id, '#Ludorin');
  });

  test.each([
    ['summer time has come', 'Europe/Madrid'],
    ['the user has travelled east', 'Asia/Tokyo'],
  ])('when the answer was lost, BGG does not list it yet, and %s', async (_, zone) => {
    onTestFinished(() => void vi.unstubAllEnvs());
    vi.stubEnv('TZ', 'Europe/Madrid');
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-28T00:58:00Z') });
    service.bgg.lag(99);
    connection = 'deaf';
    const { id } = await savePlay(app);
    await allSent();
    connection = 'good';
    vi.stubEnv('TZ', zone);
    vi.setSystemTime(new Date('2027-03-28T01:01:00Z'));
    startSendingChanges(app);
    await allSent();
    expect(playsOnBgg()).toHaveLength(1);

    service.bgg.lag(0);
    await edit(id, 'later');
    await expectOnBgg(id, 'later');
  });

  test('when the page was closed between noting and sending it', async () => {
    service.bgg.lag();
    connection = 'none';
    const play = await savePlay(app);
    await allSent();
    connection = 'good';
    const noted = noteBeforeSending(app, `play ${play.id}`, date =>
      noteAsSent(play.id, PlayTexts.of(play), date),
    );
    app.platform.page.close();
    await expect(noted).rejects.toThrow();

    startSendingChanges(app);
    await expectOnBgg(play.id, '#Ludorin');
  });

  test('when it was saved without a connection, and that is back', async () => {
    connection = 'none';
    const { id } = await savePlay(app);
    await allSent();
    sendChangesOnReturn(app);
    connection = 'good';
    app.platform.page.bringBack('connection');

    await expectOnBgg(id, '#Ludorin');
  });

  test('when the user signed out while it was sent, and later in again', async () => {
    service.bgg.next({ match: '/geekplay.php', delayMs: 100 });
    const { id } = await savePlay(app);
    await eventually(() => expect(service.bgg.requests).toHaveLength(2));
    logoutBGG(app);
    await edit(id, 'signed out');
    await allSent();
    expect(playsOnBgg()).toMatchObject([{ comments: '#Ludorin' }]);
    await loadBGGCollection(app, newcomer);

    await expectOnBgg(id, 'signed out');
  });

  test('when another one like it was played that day', async () => {
    const first = await savePlay(app);
    await allSent();
    connection = 'deaf';
    const second = await savePlay(app);
    await allSent();
    connection = 'good';
    await edit(second.id, 'again');

    const comments = () => playsOnBgg().map(play => play.comments);
    await eventually(() => expect(comments()).toEqual(['again', '#Ludorin']));
    expect(await storedId(second.id)).not.toBe(await storedId(first.id));
  });

  test('when another one with another winner arrived that day, and this one did not', async () => {
    const people = await app.repository.playersService.getPlayers();
    const wonBy = (winner: string) => ({
      players: people.map(each => ({ ...each, winner: each.name === winner }) as never),
    });
    service.bgg.next({ match: '/geekplay.php', status: 502 });
    const first = await savePlay(app, wonBy('Nora'));
    await allSent();
    connection = 'deaf';
    const second = await savePlay(app, wonBy('nobody'));
    await allSent();
    connection = 'good';

    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 10 * 60_000 });
    startSendingChanges(app);
    await allSent();
    const hasWon = async (id: number) => {
      const bggPlayId = await storedId(id);
      return playsOnBgg().find(play => play.id === bggPlayId)?.players[0]?.win;
    };
    expect([await hasWon(first.id), await hasWon(second.id)]).toEqual([true, false]);
  });
});

test('an edit of a young play leaves what was written elsewhere since', async () => {
  const { id } = await savePlay(app);
  await allSent();
  Object.assign(playsOnBgg()[0] ?? {}, { comments: '#Ludorin What a comeback', location: 'Club' });
  await PlaysModule.update(app, { id }, tx => tx.playsService.updatePlayLength(id, 45));
  await allSent();
  expect(playsOnBgg()).toMatchObject([
    { comments: '#Ludorin What a comeback', location: 'Club', length: 45 },
  ]);
});

test('two comments that know nothing of each other are both there', async () => {
  const { id } = await savePlay(app);
  await allSent();
  connection = 'none';
  await edit(id, 'Close!');
  await allSent();
  Object.assign(playsOnBgg()[0] ?? {}, { comments: 'Rain all day' });
  connection = 'good';
  startSendingChanges(app);
  await allSent();
  expect(playsOnBgg()[0]?.comments).toMatch(/^Rain all day.*Close!$/s);
});

test('what BGG refused is still here after an hour, though somebody wrote there in between', async () => {
  const { id } = await savePlay(app);
  await allSent();
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() });
  const told = vi.fn();
  app = { ...app, tell: told };
  service.bgg.next({ match: '/geekplay.php', ...oddAnswers.refusal('Not now'), times: 2 });
  await PlaysModule.update(app, { id }, tx => tx.playsService.updatePlayLength(id, 45));
  await allSent();
  Object.assign(playsOnBgg()[0] ?? {}, { length: 30, location: 'Club' });
  await edit(id, 'Close!');
  await allSent();
  expect(told).toHaveBeenCalledTimes(1);
  vi.setSystemTime(Date.now() + 61 * 60_000);
  startSendingChanges(app);
  await allSent();
  expect(playsOnBgg()).toMatchObject([{ length: 45, location: 'Club', comments: 'Close!' }]);
});

test('BGG keeps a play that is here twice until the last one is deleted', async () => {
  const { id } = await savePlay(app);
  await allSent();
  const { playsService } = app.repository;
  const row = await playsService.getPlayById(id);
  if (!row) throw new Error('The play was not saved');
  const copy = await playsService.addPlay({ ...row, id: null });
  await PlaysModule.delete(app, { id });
  await allSent();
  expect(playsOnBgg()).toHaveLength(1);
  await PlaysModule.delete(app, { id: copy });
  await allSent();
  expect(playsOnBgg()).toHaveLength(0);
});

test('who and where somebody was deleted leaves BGG, too', async () => {
  const people = await Promise.all(
    ['Ana', 'Bo'].map(name => createPlayer(app, { ...testPlayer(0, { name }), id: null })),
  );
  const location = await createLocation(app, { id: null, name: 'Club', color: null } as never);
  await savePlay(app, { players: people, location });
  await allSent();
  expect(playsOnBgg()).toMatchObject([{ location: 'Club', players: [{}, {}] }]);
  await deletePlayer(app, people[0]?.id ?? 0);
  await deleteLocation(app, location.id);
  await allSent();
  expect(playsOnBgg()).toMatchObject([{ location: '', players: [{ name: 'Bo' }] }]);
  expect(playsOnBgg()[0]?.players).toHaveLength(1);
});

test('who gets the id of a deleted player is not taken for them', async () => {
  const addPlayer = (name: string) => createPlayer(app, { ...testPlayer(0, { name }), id: null });
  const people = [await addPlayer('Ana'), await addPlayer('Bo')];
  const { id } = await savePlay(app, { players: people as never });
  await allSent();
  await deletePlayer(app, people[1]?.id ?? 0);
  await allSent();
  // A restored log counts on from the last id that is left.
  const cleo = [people[1]?.id ?? 0, 'Cleo'];
  await app.repository.database.run('INSERT INTO Player (id, name) VALUES (?, ?)', cleo);

  const [play] = playsOnBgg();
  play?.players.push({ ...(play.players[0] as PlayPlayer), name: 'Cleo' });
  await edit(id, 'Cleo came later');
  await allSent();
  expect(playsOnBgg()).toMatchObject([{ players: [{ name: 'Ana' }, { name: 'Cleo' }] }]);
});

test('a play that another phone has sent from a backup is found by the names of that time', async () => {
  const ana = await createPlayer(app, { ...testPlayer(0, { name: 'Ana' }), id: null });
  service.bgg.next({ match: '/geekplay.php', status: 502 });
  const { id } = await savePlay(app, { players: [ana] as never });
  await allSent();
  await savePlayer(app, { ...ana, name: 'Anna' } as never);
  await createBackup(app, 'JSON');
  const play = await readPlay(app.repository, id);
  if (!play) throw new Error('Nothing was saved');
  const date = getDateStringDB(play.playDate);
  const listed = { id: 77, gameId: 3, date, texts: PlayTexts.of(play) };
  await recognisePlays(app, [listed as never], 'newcomer');
  expect(await storedId(id)).toBe(77);
});

test('whoever took the place of somebody twice, while BGG refused it, sits there alone', async () => {
  const people = await app.repository.playersService.getPlayers();
  const { id } = await savePlay(app, { players: people as never });
  await allSent();
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() });
  service.bgg.next({ match: '/geekplay.php', ...oddAnswers.refusal('Not now'), times: 2 });
  for (const name of ['Ana', 'Bo']) {
    await PlaysModule.update(app, { id }, async ({ playersService, playsService }) => {
      const playerId = await playersService.addPlayer(newPerson(name, null, []));
      for (const row of await playsService.getPlayerByPlayId(id)) {
        await playsService.deletePlayersPlaysById(row.id);
        await playsService.addPlayerPlay({ ...row, id: null, playerId });
      }
    });
    await allSent();
  }
  vi.setSystemTime(Date.now() + 61 * 60_000);
  startSendingChanges(app);
  await allSent();
  expect(playsOnBgg()).toMatchObject([{ players: [{ name: 'Bo' }] }]);
  expect(playsOnBgg()[0]?.players).toHaveLength(1);
});

test('a play with another comment, place or length is not the one whose answer was lost', async () => {
  service.bgg.next({ match: '/geekplay.php', status: 502 });
  const { id } = await savePlay(app);
  await allSent();
  const [sent] = (await app.repository.bggChangesService.getChange('play', id))?.data.base ?? [];
  if (!sent) throw new Error('Nothing was noted');
  const date = getDateStringDB(sent.facts.playdate);
  const listed = (facts: Partial<PlayTexts['facts']>) =>
    ({ id: 77, gameId: 3, date, texts: { ...sent, facts: { ...sent.facts, ...facts } } }) as never;
  for (const other of [{ comments: 'At Bo’s' }, { location: 'Club' }, { length: '90' }]) {
    await recognisePlays(app, [listed(other)], 'newcomer');
    expect(await storedId(id)).toBeNull();
  }
  await recognisePlays(app, [listed({})], 'newcomer');
  expect(await storedId(id)).toBe(77);
});

test.each([
  { sent: '12', there: '12', isOurs: true },
  { sent: '12', there: '7', isOurs: false },
  { sent: '12', there: '', isOurs: false },
  { sent: '', there: '0', isOurs: true },
])('a play sent with the score "$sent", where BGG has "$there": $isOurs', async row => {
  connection = 'none';
  const people = await app.repository.playersService.getPlayers();
  const play = await savePlay(app, { players: people as never });
  await allSent();
  const { players, ...others } = PlayTexts.of(play);
  const texts = { ...others, players: players.map(player => ({ ...player, score: row.sent })) };
  await noteAsSent(play.id, texts);

  const result = { name: 'Nora', username: '', win: '0', score: row.there };
  const listed = { facts: {}, players: [result] };
  const onBgg = { id: 77, gameId: 3, date: now().slice(0, 10), texts: listed };
  await recognisePlays(app, [onBgg as never], 'newcomer');
  expect(await storedId(play.id)).toBe(row.isOurs ? 77 : null);
});

describe('a deleted play leaves BGG', () => {
  test.each(['good', 'deaf'] as const)('when it was sent over a %s connection', async quality => {
    connection = quality;
    const { id } = await savePlay(app);
    await allSent();
    expect(playsOnBgg()).toHaveLength(1);
    connection = 'good';
    await PlaysModule.delete(app, { id });
    await allSent();
    expect(playsOnBgg()).toEqual([]);
  });

  test('when nobody knew whether it had arrived, and the page was closed', async () => {
    connection = 'deaf';
    const { id } = await savePlay(app);
    await allSent();
    connection = 'none';
    await PlaysModule.delete(app, { id });
    await allSent();
    connection = 'good';
    startSendingChanges(app);
    await eventually(() => expect(playsOnBgg()).toEqual([]));
  });

  test('when it is still on its way there', async () => {
    service.bgg.next({ match: '/geekplay.php', delayMs: 100 });
    const { id } = await savePlay(app);
    await eventually(() => expect(service.bgg.requests).toHaveLength(2));
    await PlaysModule.delete(app, { id });
    await allSent();
    expect(playsOnBgg()).toEqual([]);
  });

  test('when BGG is busy, and does not even list it yet', async () => {
    service.bgg.lag();
    const { id } = await savePlay(app);
    await allSent();
    service.bgg.next({ match: '/geekplay.php', ...oddAnswers.refusal('The database is busy') });
    await PlaysModule.delete(app, { id });
    await allSent();
    expect(playsOnBgg()).toHaveLength(1);
    startSendingChanges(app);
    await eventually(() => expect(playsOnBgg()).toEqual([]));
  });
});

test.each(['lost', 'late'])(
  'a restored log has nothing to do with an answer to the old one that is %s',
  async answer => {
    if (answer === 'lost') connection = 'deaf';
    else service.bgg.next({ match: '/geekplay.php', delayMs: 1000 });
    const { id } = await savePlay(app);
    if (answer === 'lost') await allSent();
    else await eventually(() => expect(service.bgg.requests).toHaveLength(2));
    connection = 'good';
    const backup = await app.repository.backupService.getBackup();
    const other = { playDate: '2019-01-01', bggPlayId: 77, gameId: 1 };
    const rows = { ...backup, plays: testBackup({ plays: [{ ...other, id }] }).plays };
    await performRestoreBackupLudorin(app, await writeBackup(rows, [], 'JSON'));

    await allSent();
    expect(playsOnBgg()).toHaveLength(1);
    await recognisePlays(app, (await app.bgg.userPlays('newcomer')).item?.plays ?? [], 'newcomer');
    expect(await storedId(id)).toBe(77);
  },
);

describe('sending a play again at the wish of the user', () => {
  test('adds it anew when it was deleted on BGG', async () => {
    const { id } = await savePlay(app);
    await allSent();
    const oldId = await storedId(id);
    Object.assign(service.bgg.world.accounts[1] ?? {}, { plays: [] });
    // BGG's lists may not show a play yet that was sent just now.
    const { bggChangesService } = app.repository;
    const { username, data } = (await bggChangesService.getChange('play', id)) ?? {};
    const addedDate = '2024-03-08T20:00:00.000Z';
    await bggChangesService.note('play', id, { username, data: { ...data, addedDate } } as never);

    const play = await PlaysModule.updateAndFix(app, { id });

    expect(play?.bggPlayId).not.toBe(oldId);
    expect(playsOnBgg()).toMatchObject([{ id: play?.bggPlayId }]);
  });

  test('brings back nothing of an earlier version', async () => {
    const { id } = await savePlay(app);
    await edit(id, 'A draw');
    await allSent();
    connection = 'none';
    await edit(id, 'Rain');
    await PlaysModule.updateAndFix(app, { id });
    connection = 'good';
    startSendingChanges(app);
    await allSent();
    expect(playsOnBgg()).toMatchObject([{ comments: 'Rain' }]);

    service.bgg.lag();
    await edit(id, 'Sun');
    await allSent();
    expect(await PlaysModule.updateAndFix(app, { id })).toMatchObject({ notes: 'Sun' });
    expect(playsOnBgg()).toMatchObject([{ comments: 'Sun' }]);
  });

  test('undoes nothing that was corrected on BGG, and sends what differs here', async () => {
    const { id } = await savePlay(app);
    await allSent();
    Object.assign(playsOnBgg()[0] ?? {}, { length: 60 });
    await app.repository.playsService.updatePlayNotes(id, 'Sun');

    const both = { length: 60 };
    expect(await PlaysModule.updateAndFix(app, { id })).toMatchObject({ ...both, notes: 'Sun' });
    expect(playsOnBgg()).toMatchObject([{ ...both, comments: 'Sun' }]);
  });

  test('finds it where it was moved to another game on BGG', async () => {
    const { id } = await savePlay(app);
    await allSent();
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 });
    Object.assign(playsOnBgg()[0] ?? {}, { gameId: 5 });

    expect(await PlaysModule.updateAndFix(app, { id })).toMatchObject({ game: { bggId: 5 } });
    expect(playsOnBgg()).toMatchObject([{ gameId: 5, id: await storedId(id) }]);
  });

  test('does not add it a second time when BGG has it and refuses the change', async () => {
    const { id } = await savePlay(app);
    await allSent();
    const oldId = await storedId(id);
    await app.repository.playsService.updatePlayLength(id, 45);
    const told: string[] = [];
    app = { ...app, tell: text => void told.push(text) };
    service.bgg.next({ match: '/geekplay.php', status: 200, body: '{"error":"Not today"}' });

    expect(await PlaysModule.updateAndFix(app, { id })).toBeNull();

    expect(told).toEqual([expect.stringContaining('Not today')]);
    expect(playsOnBgg()).toMatchObject([{ id: oldId }]);
    expect(await storedId(id)).toBe(oldId);
  });

  test('does not add it a second time while BGG does not list it yet and is busy', async () => {
    service.bgg.lag();
    const { id } = await savePlay(app);
    await eventually(async () => expect(await storedId(id)).toBeTruthy());
    await app.repository.playsService.updatePlayLength(id, 45);
    service.bgg.next({ match: '/geekplay.php', status: 200, body: '{"error":"Busy"}' });

    expect(await PlaysModule.updateAndFix(app, { id })).toBeNull();

    service.bgg.lag(0);
    expect(playsOnBgg()).toMatchObject([{ id: await storedId(id) }]);
  });

  test.each(['none', 'deaf'] as const)(
    'fails, and changes nothing, with connection: %s',
    async to => {
      const { id } = await savePlay(app);
      await allSent();
      const oldId = await storedId(id);
      await app.repository.playsService.updatePlayLength(id, 45);
      connection = to;

      expect(await PlaysModule.updateAndFix(app, { id })).toBeNull();

      expect(playsOnBgg()).toMatchObject([{ id: oldId }]);
      expect(await storedId(id)).toBe(oldId);
    },
  );
});

test('nobody has said yet who has won, and that stays so when the play is sent again', async () => {
  const { id } = await savePlay(app, { players: [testPlayer(1)] });
  await allSent();
  const winners = async () =>
    (await app.repository.playsService.getPlayerByPlayId(id)).map(({ winner }) => winner);
  const before = await winners();
  await edit(id, 'later');
  await allSent();
  expect(await winners()).toEqual(before);
  expect(before).toEqual([null]);
});
