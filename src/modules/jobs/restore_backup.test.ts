import { beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { GameState } from '#/models/game_state';
import { NekoSyndicatePointPlayerMiniAppState } from '#/models/miniapps/neko_syndicate_point_mini_app_state';
import { BoardgameModule } from '#/modules/boardgame_module';
import { createBackup } from '#/modules/create_backup';
import { performRestoreBackupLudorin } from '#/modules/jobs/restore_backup';
import { deleteForgottenFiles } from '#/modules/keep_files_tidy';
import { writeBackup } from '#/services/backup/backup_files';
import { testBackup } from '#/services/backup/test_backup';
import { writeZip } from '#/services/backup/zip';
import { createDemoLog } from '#/services/demo/demo_log';
import { storageError } from '#/services/storage_error';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { ChangePlayerNekoSyndicateMiniAppAction } from '#/store/mini_apps';
import {
  StatsDashboardUser1PreferencesAction,
  StatsDashboardUser2PreferencesAction,
} from '#/store/preferences';
import { LoadStatPlayersAddPlayerIdsAction } from '#/store/stat_players';
import { importCollection } from '#/sync/import_collection';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  vi.restoreAllMocks();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  app = await testApp();
});

const getLog = () => app.repository.backupService.getBackup();
const photo = { objectId: 7, imageType: 'play', date: '2024-03-07' };
const old = testBackup({
  games: [{ name: 'Old', addedDate: '2024-01-01 00:00:00' }],
  players: [{ name: 'Ana', me: 1 }],
  plays: [{ id: 7, gameId: 1, playDate: '2024-03-07 20:00:00' }],
  images: [{ ...photo, image: 'play_7.jpg' }],
});

test.each(['ZIP', 'TAR'] as const)('a new device gets everything back from a %s', async kind => {
  const log = { ...createDemoLog({ games: 150, plays: 300 }), images: old.images };
  await app.repository.backupService.restoreBackup(log);
  await app.platform.fileStore.write('play_7.jpg', 'the winner');
  const before = await getLog();
  const backup = await createBackup(app, kind);
  expect((await app.files.getBackupFilesOnApp()).map(({ name }) => name)).toEqual([backup.name]);

  app = await testApp();
  const shown = new Set<number | null>();
  app.progress.subscribe(() => shown.add(app.progress.progress.itemsDownloaded));
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  expect(await getLog()).toEqual(before);
  expect(await (await app.platform.fileStore.read('play_7.jpg'))?.text()).toBe('the winner');
  expect(shown.size).toBeGreaterThan(3);
});

const damaged = async () => {
  const bytes = new Uint8Array(await (await createBackup(app, 'ZIP')).arrayBuffer());
  bytes.fill(7, 60, 120);
  return new Blob([bytes]);
};
const foreign = () =>
  writeZip([new File(['{"songs":[]}'], 'music.json'), new File(['x'], 'a.jpg')]);
const withBrokenRow = async () => {
  const text = await (await createBackup(app, 'JSON')).text();
  return new Blob([text.replace('"name":"Ana"', '"name":null')]);
};
const thatFailsHalfWay = async () => {
  const backup = await createBackup(app, 'ZIP');
  // SQLite itself refuses a row when most of the others are in.
  await app.repository.database.run(`CREATE TRIGGER refuse BEFORE INSERT ON Image
    BEGIN SELECT raise(ABORT, 'refused'); END`);
  return backup;
};

test.each<[string, () => Promise<Blob>, string]>([
  [
    'a damaged archive',
    damaged,
    'This file is damaged or isn’t a backup. Your log hasn’t changed.',
  ],
  [
    'a foreign archive',
    foreign,
    'This file is damaged or isn’t a backup. Your log hasn’t changed.',
  ],
  [
    'one broken row',
    withBrokenRow,
    'This file is damaged or isn’t a backup. Your log hasn’t changed.',
  ],
  [
    'an error half-way',
    thatFailsHalfWay,
    'The backup couldn’t be restored. Your log hasn’t changed.',
  ],
])('%s leaves the log as it was, and says so', async (_, prepare, reason) => {
  await app.repository.backupService.restoreBackup(old);
  await app.platform.fileStore.write('play_7.jpg', 'the winner');
  const file = await prepare();
  await app.repository.gamesService.updateGameName(1, 'Renamed since');
  await app.platform.fileStore.write('play_7.jpg', 'cropped since');
  const before = await getLog();

  expect(await performRestoreBackupLudorin(app, file)).toBe('failed');
  expect(app.progress.progress).toMatchObject({ subtitle: reason, failed: true });
  expect(await app.repository.pendingService.getPending('restoreLog')).toEqual([]);
  expect(await getLog()).toEqual(before);
  expect(await (await app.platform.fileStore.read('play_7.jpg'))?.text()).toBe('cropped since');
});

test('players who were chosen for comparisons are found again, and old counts are forgotten', async () => {
  const { store, repository } = app;
  const people = (...names: readonly string[]) =>
    testBackup({ players: names.map(name => ({ name })) });
  await repository.backupService.restoreBackup(people('Ana', 'Ben', 'Cara'));
  store.dispatch(StatsDashboardUser1PreferencesAction(1));
  store.dispatch(StatsDashboardUser2PreferencesAction(3));
  store.dispatch(LoadStatPlayersAddPlayerIdsAction([2, 3]));
  const sheet = { ...NekoSyndicatePointPlayerMiniAppState.init(1), mission1: 17 };
  store.dispatch(ChangePlayerNekoSyndicateMiniAppAction(sheet));

  const backup = await writeBackup(people('Cara', 'Dan', 'Ana'), [], 'JSON');
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  const { preferences, statPlayers, miniApps } = store.getState();
  expect(preferences).toMatchObject({ statsDashboardUser1: 3, statsDashboardUser2: 1 });
  expect(statPlayers.idPlayers).toEqual([1]);
  expect(miniApps.nekoSyndicatePointMiniApp).toEqual([]);
});

test('a play that was begun in the old log is not saved with games and people of the new one', async () => {
  const { pendingService } = app.repository;
  await pendingService.setPending('waitingPlay', '{"form":{"game":{"id":1}}}');
  await performRestoreBackupLudorin(app, await writeBackup(old, [], 'JSON'));
  expect(await pendingService.getPending('waitingPlay')).toEqual([]);
});

const ANA = 'player_1.jpg';
const PLAY = 'play_7.jpg';
type Archive = Uint8Array<ArrayBuffer>;
const find = (archive: Archive, text: string) =>
  new TextDecoder('latin1').decode(archive).lastIndexOf(text);
/** Broken copies have zeros in place of a part. */
const empty = (archive: Archive, file: string, start: number, end = archive.length) =>
  archive.fill(0, find(archive, file) + start, find(archive, file) + end);

test.each<[string, 'TAR' | 'ZIP', lost: string, harm: (archive: Archive) => Archive]>([
  ['that is cut off', 'TAR', PLAY, archive => archive.slice(0, -2000)],
  ['that is empty from within a photo on', 'TAR', PLAY, archive => empty(archive, PLAY, 1000)],
  ['that is empty from a photo on', 'TAR', PLAY, archive => empty(archive, PLAY, 0)],
  ['with a hole before a photo', 'TAR', ANA, archive => empty(archive, ANA, 0, 1500)],
  ['with a broken header', 'TAR', ANA, archive => empty(archive, ANA, 2, 5)],
  // The list of all files stands behind the last photo, and in it the photo's name.
  ['with a damaged photo', 'ZIP', PLAY, archive => empty(archive, PLAY, -900, -400)],
])('an archive %s (%s) gives back all but one photo, and names it', async (_, kind, lost, harm) => {
  const log = { ...old, players: old.players.map(player => ({ ...player, image: ANA })) };
  await app.repository.backupService.restoreBackup(log);
  const noise = Uint8Array.from({ length: 3000 }, (_, at) => (at * at * 7919) >> 5);
  for (const name of [ANA, PLAY]) await app.platform.fileStore.write(name, noise);
  const backup = await createBackup(app, kind);
  const harmed = new Blob([harm(new Uint8Array(await backup.arrayBuffer()))]);

  // On the same device, both photos are still whole.
  expect(await performRestoreBackupLudorin(app, harmed)).toBe('completed');
  for (const name of [ANA, PLAY]) {
    const kept = await app.platform.fileStore.read(name);
    expect(new Uint8Array((await kept?.arrayBuffer()) ?? [])).toEqual(noise);
  }

  app = await testApp();
  expect(await performRestoreBackupLudorin(app, harmed)).toBe('completed');
  const named = lost === ANA ? 'Ana' : 'Old (Mar 7, 2024)';
  expect(app.progress.progress.subtitle).toBe(`These photos are missing: ${named}`);
  expect(await getLog()).toEqual(log);
  const files = (await app.platform.fileStore.list()).map(({ name }) => name);
  expect(files).toEqual([ANA, PLAY].filter(name => name !== lost));
});

test('a game of the user’s own that was deleted stays away on a new device, too', async () => {
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Prototype', bggId: 0 }],
      plays: [{ playDate: '2024-03-07', gameId: 1 }],
    }),
  );
  const game = await app.repository.gamesService.getGameById(1);
  await BoardgameModule.delete(app, GameState.fromRepository(game as never));
  const backup = await createBackup(app, 'JSON');

  app = await testApp();
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  await importCollection(app, 'demo', []);
  expect(await app.repository.gamesService.getGameById(1)).toMatchObject({ visible: 0 });
});

test('what a backup lacks is named: photos, and games of plays', async () => {
  const play = { playDate: '2024-03-08', gameId: 99, quantity: 2 };
  const log = { ...old, plays: [...old.plays, ...testBackup({ plays: [play] }).plays] };
  const backup = await writeBackup(log, [], 'JSON');
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  expect(app.progress.progress.subtitle).toBe(
    'These photos are missing: Old (Mar 7, 2024).\nLeft out, as the backup lacks their game: 2 plays',
  );
  expect(await getLog()).toEqual(old);

  // On the same device, the photos are still there.
  await app.platform.fileStore.write('play_7.jpg', 'the winner');
  expect(await performRestoreBackupLudorin(app, await createBackup(app, 'JSON'))).toBe('completed');
  expect(app.progress.progress.subtitle).toBe('');
});

test('a log that was in step with BGG says that a new device is not', async () => {
  const sent = { playDate: '2024-03-07', gameId: 1, bggPlayId: 9 };
  const backup = await writeBackup(
    testBackup({ games: [{ name: 'Old' }], plays: [sent] }),
    [],
    'JSON',
  );
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  expect(app.progress.progress.subtitle).toBe(app.texts.text('bgg_not_connected'));

  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  expect(app.progress.progress.subtitle).toBe('');
});

test('a full device keeps its log, says why, and the user can go on', async () => {
  await app.repository.backupService.restoreBackup(old);
  const backup = await createBackup(app, 'JSON');
  const full = storageError('StorageFullError', 'disk');
  const { pendingService } = app.repository;
  vi.spyOn(pendingService, 'addPending').mockRejectedValue(full);
  vi.spyOn(pendingService, 'deletePending').mockRejectedValue(full);
  expect(await performRestoreBackupLudorin(app, backup)).toBe('failed');
  expect(app.progress.progress).toMatchObject({
    subtitle: expect.stringContaining('this device seems to be full'),
    mustWait: false,
  });
  expect(await getLog()).toEqual(old);
});

test('a device without room for the photos has the log all the same, and says so', async () => {
  await app.repository.backupService.restoreBackup(old);
  await app.platform.fileStore.write('play_7.jpg', 'the winner');
  const backup = await createBackup(app, 'ZIP');
  app = await testApp();
  vi.spyOn(app.platform.fileStore, 'write').mockRejectedValue(new Error('full'));
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  expect(app.progress.progress.subtitle).toContain('These photos are missing: Old');
  expect(await getLog()).toEqual(old);
});

test('photos of the replaced log go, unless the new one has them too', async () => {
  const { fileStore } = app.platform;
  await app.repository.backupService.restoreBackup(old);
  const backup = await createBackup(app, 'JSON');
  await app.repository.playersService.updatePlayerImage(1, 'later.jpg');
  for (const name of ['play_7.jpg', 'later.jpg']) await fileStore.write(name, 'the winner');
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  await deleteForgottenFiles(app);
  expect((await fileStore.list()).map(({ name }) => name).sort()).toEqual(
    [backup.name, 'play_7.jpg'].sort(),
  );
});

test('remains of a play that an older version deleted do not turn up in the next one', async () => {
  const { fileStore } = app.platform;
  await app.repository.backupService.restoreBackup(old);
  await fileStore.write('play_7.jpg', 'the winner');
  await app.repository.database.run('DELETE FROM Plays');
  const backup = await createBackup(app, 'ZIP');

  app = await testApp();
  const { imagesService, playsService } = app.repository;
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  expect(await app.platform.fileStore.list()).toEqual([]);
  for (const play of old.plays) {
    await playsService.addPlay(play);
    await app.repository.database.run('UPDATE Plays SET id = ?', [play.id]);
  }
  expect(await imagesService.getImagesByPlay(7)).toEqual([]);
});

test('whenever the page is closed before all is there, the next start would know', async () => {
  await app.repository.backupService.restoreBackup(old);
  await app.platform.fileStore.write('play_7.jpg', 'the winner');
  const backup = await createBackup(app, 'ZIP');
  await app.platform.fileStore.delete('play_7.jpg');
  const noted: string[][] = [];
  const note = async () => {
    const rows = await app.repository.database.all('SELECT task FROM Pending ORDER BY id');
    noted.push(rows.map(({ task }) => String(task)).filter(task => task.startsWith('restore')));
  };
  const { slice } = backup;
  vi.spyOn(backup, 'slice').mockImplementationOnce((...range) => {
    void note();
    return slice.apply(backup, range);
  });
  vi.spyOn(app.platform.fileStore, 'write').mockImplementation(note);
  await performRestoreBackupLudorin(app, backup);
  await note();
  expect(noted).toEqual([['restoreLog'], ['restorePictures'], []]);
});

test('until the old rows are replaced, the user must wait: a play logged now would go with them', async () => {
  await app.repository.backupService.restoreBackup(old);
  await app.platform.fileStore.write('play_7.jpg', 'the winner');
  const backup = await createBackup(app, 'ZIP');
  const steps: string[] = [];
  app.progress.subscribe(() => {
    const { mustWait, itemsForDownloading } = app.progress.progress;
    const step = mustWait ? (itemsForDownloading ? 'replacing' : 'reading') : 'may go on';
    if (step !== steps.at(-1)) steps.push(step);
  });
  expect(await performRestoreBackupLudorin(app, backup)).toBe('completed');
  expect(steps.splice(0)).toEqual(['may go on', 'reading', 'replacing', 'may go on']);
  expect(await performRestoreBackupLudorin(app, new Blob(['no backup']))).toBe('failed');
  expect(steps).toEqual(['may go on', 'reading', 'may go on']);
});
