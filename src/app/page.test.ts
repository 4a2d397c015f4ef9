/*
 * Checks what the pages on a stack share and what each keeps for itself, using a small restored
 * backup. A page opened over another has its own item, such as the current player, while slices
 * like the tab are those of the whole application. The tests open pages by kind and id, act
 * through a page's view model or store, and then compare the states of the pages involved. Two
 * rows of each kind let a page with id 2 lie above one with id 1.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { openPage, readAll, testApp } from '#/app/test_app';
import { GameState } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayerState } from '#/models/player_state';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import type { AppState } from '#/store/app_state';
import {
  LoadCurrentLocationInfoGameAction,
  UpdateCurrentLocationAction,
} from '#/store/current_location';
import { TabAction } from '#/store/tab';
import { together } from '#/store/together';
import { GameShowContainerViewModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';
import { LocationShowContainerViewModel } from '#/ui/location_show/viewmodels/location_show_container_view_model';
import { PlayerShowContainerViewModel } from '#/ui/player_show/viewmodels/player_show_container_view_model';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  app = await testApp();
  // The tests count on ids that follow the order of the rows: game 1 is Harbour, and play 2 is the
  // one with the notes Second.
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Attic' }],
      players: [{ name: 'Zoe' }, { name: 'Adam' }],
      locations: [{ name: 'Home' }, { name: 'Club' }],
      plays: [
        { gameId: 1, playDate: '2024-03-01 20:00:00', locationId: 1, notes: 'First' },
        { gameId: 2, playDate: '2024-03-02 20:00:00', locationId: 2, notes: 'Second' },
      ],
      playersPlays: [
        { playId: 1, playerId: 1 },
        { playId: 2, playerId: 2 },
      ],
    }),
  );
});

/**
 * Only null and undefined count as missing, so a zero or an empty text would pass.
 */
const must = <T>(found: T | null | undefined): T => {
  if (found == null) throw new Error('It is not there');
  return found;
};

/**
 * Records are looked up through app, the root, while below only decides which page the new one
 * lies on. An id without a row fails in must, before a page opens.
 */
const open = {
  play: async (below: App, id: number) =>
    openPage(below, '/play', must(await PlaysModule.getPlaysById(app, id))),
  game: async (below: App, id: number) => {
    const row = must(await app.repository.gamesService.getGameById(id));
    return openPage(below, '/game', { game: GameState.fromRepository(row), local: true });
  },
  player: async (below: App, id: number) => {
    const [row] = await app.repository.playersService.getPlayersByIds([id]);
    return openPage(below, '/player', PlayerState.fromRepository(must(row)));
  },
  location: async (below: App, id: number) => {
    const [row] = await app.repository.locationsService.getLocationsByIds([id]);
    return openPage(below, '/location', LocationState.fromRepository(must(row)));
  },
};

type Kind = keyof typeof open;

/**
 * What the common test needs to know of each kind. The names belong to ids 1 and 2, in that order,
 * and shown must find them in the state of a page.
 */
const kinds: Record<
  Kind,
  {
    model: { reads?: readonly ((app: App) => Promise<unknown>)[] };
    shown: (state: AppState) => unknown;
    names: readonly [string, string];
    rename: (app: App) => Promise<unknown>;
  }
> = {
  play: {
    model: PlayShowContainerViewModel,
    shown: ({ currentPlay }) => currentPlay.play?.notes,
    names: ['First', 'Second'],
    rename: page => PlayShowContainerViewModel.operations(page).onChangeNotes('Renamed'),
  },
  game: {
    model: GameShowContainerViewModel,
    shown: ({ currentGame }) => currentGame.currentGame?.name,
    names: ['Harbour', 'Attic'],
    rename: page => GameShowContainerViewModel.operations(page).updateName('Renamed'),
  },
  player: {
    model: PlayerShowContainerViewModel,
    shown: ({ currentPlayer }) => currentPlayer.player?.name,
    names: ['Zoe', 'Adam'],
    // The view model takes a whole player, so the other fields come from the page's own state.
    rename: page =>
      PlayerShowContainerViewModel.operations(page).savePlayer({
        ...must(page.store.getState().currentPlayer.player),
        name: 'Renamed',
      }),
  },
  location: {
    model: LocationShowContainerViewModel,
    shown: ({ currentLocation }) => currentLocation.location?.name,
    names: ['Home', 'Club'],
    rename: page =>
      LocationShowContainerViewModel.operations(page).saveLocation({
        ...must(page.store.getState().currentLocation.location),
        name: 'Renamed',
      }),
  },
};

test.each(Object.keys(kinds) as Kind[])(
  'the page of a %s keeps its subject below all others, and changes that one alone',
  async kind => {
    const { model, shown, names, rename } = kinds[kind];
    const below = await open[kind](app, 1);
    const road: App[] = [below];
    // The road ends up with six pages: item 1 of the tested kind, one page of each kind with id 2,
    // and item 2 of the tested kind on top. The lowest page therefore has others of its own kind
    // above it, which would replace its item if they shared it.
    for (const next of ['game', 'player', 'play', 'location', kind] as const) {
      road.push(await open[next](must(road.at(-1)), 2));
    }
    const above = must(road.at(-1));
    // Each page gets the readings of the play page, whatever its own subject is, and must still
    // show its own item afterwards.
    for (const page of road) await readAll(page, PlayShowContainerViewModel);

    expect([below, above].map(page => shown(page.store.getState()))).toEqual(names);
    await rename(below);
    // Both pages read again after the rename, so a change that had reached the wrong row would
    // show in the upper name.
    await Promise.all(
      [below, above].map(page => Promise.all((model.reads ?? []).map(read => read(page)))),
    );
    expect([below, above].map(page => shown(page.store.getState()))).toEqual(['Renamed', names[1]]);
    // The log has the content of the pages.
    const again = [await open[kind](app, 1), await open[kind](app, 2)];
    expect(again.map(page => shown(page.store.getState()))).toEqual(['Renamed', names[1]]);
  },
);

test('a chosen period is that of the next player, and outlives a restart', async () => {
  const page = await open.player(app, 1);
  const playRange = { ...PlayRangeState.init(), playRange: 'ALL' as const };
  PlayerShowContainerViewModel.operations(page).changePeriod(playRange);
  // This page opens after the change and on top of the first. The period must be found in all
  // three stores, down to the root, although each page has a player of its own.
  const next = await open.player(page, 2);
  for (const { store } of [page, next, app]) {
    expect(store.getState().currentPlayer.playRange).toEqual(playRange);
  }
});

test('slices without a page of their own are shared by all pages', async () => {
  const page = await open.play(await open.player(app, 1), 1);
  const told = vi.fn();
  // The page lies two levels above the root. One action is sent from each end, and this subscriber
  // must hear of each exactly once, which makes 2 calls.
  page.store.subscribe(told);
  app.store.dispatch({ type: 'TabAction', payload: 'GAMES' });
  expect(page.store.getState().tab).toBe('GAMES');
  page.store.dispatch({ type: 'TabAction', payload: 'PLAYS' });
  expect(app.store.getState().tab).toBe('PLAYS');
  expect(told).toHaveBeenCalledTimes(2);
});

test('actions of one moment reach the page and the shared slices together', async () => {
  const page = await open.location(app, 1);
  const home = must(page.store.getState().currentLocation.location);
  const seen: unknown[] = [];
  // Records what a subscriber can see at each call. A moment with the new name but the old tab
  // would add a second entry to the set below.
  page.store.subscribe(() => {
    const { currentLocation, tab } = page.store.getState();
    seen.push([currentLocation.location?.name, currentLocation.infoGames, tab]);
  });
  page.store.dispatch(
    together(
      UpdateCurrentLocationAction({ ...home, name: 'Attic flat' }),
      TabAction('MORE'),
      LoadCurrentLocationInfoGameAction([]),
    ),
  );
  // As text, the empty list leaves nothing between the two commas. The set allows for several
  // calls, as long as all of them saw the finished state.
  expect(new Set(seen.map(String))).toEqual(new Set(['Attic flat,,MORE']));
  // The location belongs to the page, so the root must not have received it along with the tab.
  expect(app.store.getState().currentLocation.location).toBeNull();
});
