/*
 * Runs `Persistor` with a real store on an in-memory platform, and checks which text ends up under
 * which key and what the next start makes of it. A second `start` on the same platform plays the
 * part of a restart. Since saving is deferred, a test either waits for `saved` or calls
 * `persistor.flush()`. Failures are brought about by spies on the platform's stores.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { CollectionState } from '#/models/collection_state';
import { LogsModule } from '#/platform/logs_module';
import { memoryPlatform } from '#/platform/platform';
import { AppState } from '#/store/app_state';
import { UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { createStore } from '#/store/create_store';
import {
  DashboardState,
  LoadCollectionAction,
  LoadPendingMettingsInDashboardAction,
} from '#/store/dashboard';
import { Persistor } from '#/store/persistor';
import {
  AppColorThemePreferenceAction,
  AppThemePreferenceAction,
  InstalledDateAction,
} from '#/store/preferences';

/**
 * The settings are saved by a timer without a delay, so 5 ms are enough for them and the password.
 * The home page waits for 1000 ms, so it is not written by this pause.
 */
const saved = () => new Promise(resolve => setTimeout(resolve, 5));
const errors = vi.spyOn(LogsModule, 'logErrorTo').mockImplementation(() => {});
// Clears the recorded calls only; the silent implementation stays for the next test.
afterEach(() => errors.mockClear());

/**
 * `load` has to finish before the store exists, as its result is the initial state. Each call
 * makes a new `Persistor`, so nothing is carried over in memory, only through `platform`.
 */
const start = async (platform = memoryPlatform()) => {
  const persistor = new Persistor(platform);
  const store = createStore(await persistor.load(), persistor);
  return { platform, persistor, store };
};

test('settings and the password survive a restart, in their own places', async () => {
  const { platform, store } = await start();
  store.dispatch(AppThemePreferenceAction('DARK'));
  store.dispatch(UsernameCollectionBGGAction({ username: 'ana', password: 'secret word' }));
  await saved();

  const { store: restarted } = await start(platform);
  expect(restarted.getState().preferences.appTheme).toBe('DARK');
  expect(restarted.getState().collectionBGG.password).toBe('secret word');
  expect([...platform.keyValueStore.texts.values()].join()).not.toContain('secret');
});

test('a password that could not be stored is stored with the next change', async () => {
  const { platform, store } = await start();
  // After a failed write the persistor sets its stored password to null. That differs from every
  // text, so the next save tries again, even though the theme is all that changed.
  vi.spyOn(platform.secureStore, 'write').mockRejectedValueOnce(new Error('full'));
  store.dispatch(UsernameCollectionBGGAction({ username: 'ana', password: 'secret word' }));
  await saved();
  store.dispatch(AppThemePreferenceAction('DARK'));
  await saved();
  expect(await platform.secureStore.read('bggPassword')).toBe('secret word');
});

test('many actions at once are written once, with the last state', async () => {
  const { platform, store } = await start();
  const write = vi.spyOn(platform.keyValueStore, 'writeNow');
  for (let color = 0; color < 10; color++) store.dispatch(AppColorThemePreferenceAction(color));
  // The first action sets the timer and the other nine find it already set. It can't fire before
  // the loop is over, and by then the state holds color 9.
  expect(write).not.toHaveBeenCalled();
  await saved();
  expect(write).toHaveBeenCalledOnce();
  expect(write.mock.lastCall?.[1]).toContain('"appIndexColorTheme":9');
});

test('settings are written only when one of them has changed, or could not be written', async () => {
  const { platform, persistor, store } = await start();
  const write = vi.spyOn(platform.keyValueStore, 'writeNow');
  // The write throws before the persistor notes the state as saved, so the settings still count as
  // unsaved.
  write.mockImplementationOnce(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  store.dispatch(AppThemePreferenceAction('DARK'));
  expect(() => persistor.flush()).toThrow('full');
  // The failed flush is call 1. The action with `countGames` 1 triggers call 2, which makes up for
  // it; after the one with 2 the settings are the same as those saved, so there is no third call.
  for (const countGames of [1, 2]) {
    store.dispatch(LoadCollectionAction({ ...CollectionState.init(), countGames }));
    await saved();
  }
  expect(write).toHaveBeenCalledTimes(2);
  expect(platform.keyValueStore.texts.get('app')).toContain('"appTheme":1');
});

test('unsaved state is written at once when the page is closed', async () => {
  const { platform, persistor, store } = await start();
  store.dispatch(AppThemePreferenceAction('DARK'));
  // No waiting here: the timer that is still pending tells `flush` that there is something to
  // save.
  persistor.flush();
  expect(platform.keyValueStore.texts.get('app')).toContain('"appTheme":1');
});

test('a tab that lost the application writes nothing more', async () => {
  const { platform, persistor, store } = await start();
  persistor.stop();
  // The timer still fires, but the save returns before it writes anything.
  store.dispatch(AppThemePreferenceAction('DARK'));
  await saved();
  expect(platform.keyValueStore.texts.size).toBe(0);
});

test('a broken document is kept aside without its password, and one error is logged', async () => {
  const platform = memoryPlatform();
  await platform.secureStore.write('bggPassword', 'from the store');
  // The text breaks off inside `locale`, and the password contains an escaped quote. Cutting the
  // password out must not end at that quote, or ' secret' would be left in the copy.
  platform.keyValueStore.writeNow('app', '{"dev":true,"bggPassword":"old \\" secret","locale":"d');
  const { store } = await start(platform);
  expect(store.getState().preferences).toEqual(AppState.init().preferences);
  expect(store.getState().collectionBGG.password).toBe('from the store');
  expect(platform.keyValueStore.texts.get('app.unreadable')).toBe(
    '{"dev":true,"bggPassword":"","locale":"d',
  );
  expect(errors).toHaveBeenCalledOnce();
  expect(String(errors.mock.lastCall)).not.toContain('secret');
});

test('the password of an older document moves to the secure store at the start', async () => {
  const platform = memoryPlatform();
  platform.keyValueStore.writeNow('app', '{"bggUser":"ana","bggPassword":"old secret"}');
  const { store } = await start(platform);
  expect(store.getState().collectionBGG.password).toBe('old secret');
  expect(await platform.secureStore.read('bggPassword')).toBe('old secret');
  expect([...platform.keyValueStore.texts.values()].join()).not.toContain('secret');
});

test('a storage that cannot be read is not overwritten', async () => {
  const platform = memoryPlatform();
  platform.keyValueStore.writeNow('app', '{"dev":true}');
  // Unlike a broken text, one that could not be fetched may be fine next time, so `load` must
  // start fresh without writing.
  vi.spyOn(platform.keyValueStore, 'read').mockRejectedValueOnce(new Error('denied'));
  await start(platform);
  expect(platform.keyValueStore.texts.get('app')).toBe('{"dev":true}');
});

// Both documents make `load` write: the first is replaced and set aside, the second is saved again
// without its password. Every one of these writes is rejected, and the start must go on
// regardless.
test.each([
  ['cannot be read', '{"dev":true,"locale":"d'],
  ['still has the password', '{"bggUser":"ana","bggPassword":"old secret"}'],
])('on a full device the application starts, even with a document that %s', async (_, json) => {
  const platform = memoryPlatform();
  platform.keyValueStore.writeNow('app', json);
  const full = new DOMException('full', 'QuotaExceededError');
  vi.spyOn(platform.keyValueStore, 'write').mockRejectedValue(full);
  const { store } = await start(platform);
  expect(store.getState().collectionBGG.password).toBe(json.includes('ana') ? 'old secret' : '');
  expect(errors).toHaveBeenCalledWith(full);
});

test('a home page that is too long is left out, and the settings are saved', async () => {
  const { platform, persistor, store } = await start();
  const { keyValueStore } = platform;
  // An older home page takes up room that the settings need, so it has to be gone at the end, not
  // merely left unchanged.
  keyValueStore.writeNow('home', 'the last one that was short enough');
  // Bound before the spy is set, so that other keys are really written and the mock does not call
  // itself.
  const write = keyValueStore.writeNow.bind(keyValueStore);
  vi.spyOn(keyValueStore, 'writeNow').mockImplementation((key, text) => {
    if (key === 'home') throw new DOMException('full', 'QuotaExceededError');
    write(key, text);
  });
  // The dashboard has to change, as an unchanged home page is not written and the error would
  // never occur.
  store.dispatch(LoadCollectionAction({ ...CollectionState.init(), countGames: 9000 }));
  persistor.flush();
  expect([...keyValueStore.texts.keys()]).toEqual(['app']);
});

test('the next start shows the home page as it was, unless another version has saved it', async () => {
  const { platform, persistor, store } = await start();
  // At the very first start nothing is waited for.
  expect(store.getState().dashboard.loading).toBe(false);
  // Without an installed date the next start would count as the very first and would not read the
  // home page at all.
  store.dispatch(InstalledDateAction('2024-03-10 12:00:00'));
  store.dispatch(LoadCollectionAction({ ...CollectionState.init(), countGames: 3 }));
  const night = { location: null, initialDate: null, players: [], games: [] };
  const due = { ...night, id: 1, name: 'Friday', active: false, finished: false };
  store.dispatch(LoadPendingMettingsInDashboardAction([due]));
  persistor.flush();

  const { store: restarted } = await start(platform);
  expect(restarted.getState().dashboard).toEqual(store.getState().dashboard);

  const home = platform.keyValueStore.texts.get('home') ?? '';
  // The first variant adds a question mark to the writer's value, the second loses its closing
  // character and is no longer valid JSON. Either way the dashboard starts from its initial state.
  for (const other of [home.replace(/"writer":"[^"]+/, '$&?'), home.slice(0, -1)]) {
    platform.keyValueStore.writeNow('home', other);
    const { store: updated } = await start(platform);
    expect(updated.getState().dashboard).toEqual(DashboardState.init());
  }
});
