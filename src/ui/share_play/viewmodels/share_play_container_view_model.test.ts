/*
 * Exercises the whole way of a scanned play, from the text of its code to the saved record,
 * against an app filled from a small backup. Each scan opens a new page on that app and replaces
 * `pageApp` and `model`, while `app` keeps its repository until the next test, so a second scan
 * meets what the first one saved. A test scans first, then awaits `onLoad`, and only then looks at
 * `shown()` or saves.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { openPage, testApp } from '#/app/test_app';
import { PlayerState } from '#/models/player_state';
import { QRCode } from '#/models/qr_code';
import { EitherRef } from '#/models/responses/either_ref';
import { testPlayer } from '#/models/test_records';
import { savePlayer } from '#/modules/new_player';
import { testBackup } from '#/services/backup/test_backup';
import { SharePlayContainerViewModel } from '#/ui/share_play/viewmodels/share_play_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
let pageApp: App;
let model: ReturnType<typeof SharePlayContainerViewModel.operations>;

/**
 * Reads the store on every call, so after another scan it shows the newer page.
 */
const shown = () => SharePlayContainerViewModel.select(pageApp.store.getState());
const names = () => shown().selectedPlayers.map(({ player }) => player?.name);

/**
 * `changes` replace whole fields: a test that gives `players` gives the full list. By default Ana
 * is written in capitals and Zoe is in nobody's log, so one name matches and the other stays
 * undefined.
 */
function scan(changes = {}) {
  const code = QRCode.toQRCode(
    JSON.stringify({
      playDate: '2024-03-02 20:00:00.000',
      gameBggId: 7,
      location: 'Mill',
      online: false,
      players: [{ name: 'ANA', score: 12, winner: true }, { name: 'Zoe' }],
      ...changes,
    }),
  );
  if (!code) throw new Error('This is no play');
  pageApp = openPage(app, '/sharePlay', code);
  model = SharePlayContainerViewModel.operations(pageApp);
}

beforeEach(async () => {
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Own' }, { name: 'Harbour', bggId: 7 }],
      players: [{ name: 'Ana' }, { name: 'Bob' }],
      locations: [{ name: 'Home' }],
    }),
  );
});

test('a scanned play joins the log once, with its people and its place', async () => {
  scan();
  await model.onLoad();
  expect(shown()).toMatchObject({ game: { name: 'Harbour' }, location: null, loading: false });
  expect(names()).toEqual(['Ana', undefined]);

  // The backup knows only Home, so Mill was not found and has to be created before saving.
  await model.onCreateLocation('Mill');
  // Both calls start before either ends: the second is turned away with undefined, not null, and
  // only one play is stored.
  const [play, nothing] = await Promise.all([model.save(), model.save()]);
  expect(nothing).toBeUndefined();
  expect(await app.repository.playsService.getAllPlays()).toHaveLength(1);
  expect(play).toMatchObject({
    playDate: '2024-03-02 20:00:00',
    game: { name: 'Harbour' },
    location: { name: 'Mill' },
    players: [
      { player: { name: 'Ana' }, score: 12, winner: true },
      { player: { name: 'Zoe' }, winner: false },
    ],
  });
});

test('scanning a code again says that its play is in the log', async () => {
  scan();
  await model.onLoad();
  expect(shown().isLogged).toBe(false);
  await model.save();
  scan();
  await model.onLoad();
  expect(shown().isLogged).toBe(true);

  // BGG has brought it here, without its time.
  const { importService, playsService } = app.repository;
  const [play] = await playsService.getAllPlays();
  // At midnight the stored time no longer equals the scanned 20:00, so only the day and the
  // results can tell that it is the same play.
  await importService.updatePlays([[play?.id ?? 0, { playDate: '2024-03-02 00:00:00' }]]);
  scan();
  await model.onLoad();
  expect(shown().isLogged).toBe(true);
  // The day still fits, but 13 points against the stored 12 make it another play.
  scan({ players: [{ name: 'ANA', score: 13, winner: true }, { name: 'Zoe' }] });
  await model.onLoad();
  expect(shown().isLogged).toBe(false);
});

test('people and places are known by their former names', async () => {
  const [ana] = await app.repository.playersService.getPlayersByIds([1]);
  // Saving under the same id makes Ana a former name; the code still says ANA and must lead to
  // Anastasia.
  await savePlayer(app, { ...PlayerState.fromRepository(ana as never), name: 'Anastasia' });
  scan({ location: ' home' });
  await model.onLoad();
  expect(names()).toEqual(['Anastasia', undefined]);
  expect(shown().location?.name).toBe('Home');
});

test('a player can be chosen for one received player only', async () => {
  scan({ location: 'Home' });
  await model.onLoad();
  expect(shown().location?.name).toBe('Home');
  // Ana has id 1 and sits at position 0 already, so position 1 cannot have her, while Bob is free.
  expect(model.onChangePlayer(1, testPlayer(1))).toBe(false);
  expect(model.onChangePlayer(1, testPlayer(2, { name: 'Bob' }))).toBe(true);
  expect(names()).toEqual(['Ana', 'Bob']);
});

test.each([
  ['unknown to BGG', { kind: 'NOT_THERE' }, 'game_of_play_not_on_bgg'],
  ['out of reach', { kind: 'NO_ANSWER' }, 'bgg_no_answer'],
] as const)('a game that is %s leaves the log as it was', async (_, error, problem) => {
  vi.spyOn(app.bgg, 'getBoardGame').mockResolvedValue(EitherRef.error(error));
  scan({ gameBggId: 8 });
  expect(await model.onLoad()).toBe(problem);
  expect(shown()).toMatchObject({ game: null, loading: false });
  // Without a game nothing is saved, and the player count below shows that Zoe was not created on
  // the way.
  expect(await model.save()).toBeNull();
  expect(shown().adding).toBe(false);
  expect(await app.repository.playersService.getPlayers()).toHaveLength(2);
});
