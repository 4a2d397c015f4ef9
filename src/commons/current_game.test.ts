/*
 * Opens games in a test app with in-memory storage and checks what the store then holds as the
 * current game. The BGG server is started once for the file, since each app needs its `newClient`;
 * before each test it is reset and a new app is built. The games are then restored into that app
 * from a backup, so no test sees a game opened by another.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { loadCurrentGameByBGGId, loadCurrentGameByGameState } from '#/commons/current_game';
import { testGame } from '#/models/test_records';
import { memoryPlatform } from '#/platform/platform';
import { testBackup } from '#/services/test_backup';
import { type BggForTests, startBggForTests } from '../../fake_bgg/with_relay';

let service: BggForTests;
let app: Awaited<ReturnType<typeof testApp>>;

beforeAll(async () => {
  service = await startBggForTests({ games: 1000 });
});
afterAll(() => service.close());

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  service.bgg.reset();
  app = await testApp({ ...memoryPlatform(), createHttpClient: service.newClient });
});

describe('opening a game by its BGG id', () => {
  // Id, name, whether the game counts as local, and the number of breadcrumbs. The first two are
  // undefined while no game is open.
  const shown = () => {
    const { currentGame, local, breadcrumbsGame } = app.store.getState().currentGame;
    return [currentGame?.id, currentGame?.name, local, breadcrumbsGame.length];
  };
  const firstGame = () => {
    const [game] = service.bgg.world.games.values();
    if (!game) throw new Error('There are no games');
    return game;
  };

  // Runs after the outer `beforeEach`, which has to create `app` first. The rows cover a game
  // without a BGG id, a visible one and a hidden one.
  beforeEach(() =>
    app.repository.backupService.restoreBackup(
      testBackup({
        games: [
          { id: 1, name: 'Entered by hand', bggId: 0 },
          { id: 2, name: 'Harbour', bggId: 9000002 },
          { id: 3, name: 'Lighthouse', bggId: 9000003, visible: 0 },
        ],
      }),
    ),
  );

  // The hidden game is found in the log but opens as not local. One that only BGG knows has no
  // row, hence the null id. Each opening adds a breadcrumb: 1, 2, 3.
  test('takes it from the log, or else from BGG', async () => {
    const open = (id: number) => loadCurrentGameByBGGId(app, id, { useBreadcrumbs: true });
    expect(await open(9000002)).toBe(true);
    expect(shown()).toEqual([2, 'Harbour', true, 1]);
    expect(await open(9000003)).toBe(true);
    expect(shown()).toEqual([3, 'Lighthouse', false, 2]);
    const { id, name } = firstGame();
    expect(await open(id)).toBe(true);
    expect(shown()).toEqual([null, name, false, 3]);
  });

  test('changes nothing when there is no such game, or BGG does not answer', async () => {
    const { id } = firstGame();
    service.bgg.next({ match: '/xmlapi2/thing', status: 500 });
    expect(await loadCurrentGameByBGGId(app, id)).toBe(false);
    // Id 0 is turned away before any lookup, although a stored row has that value.
    expect(await loadCurrentGameByBGGId(app, 0)).toBe(false);
    expect(shown()).toEqual([undefined, undefined, false, 0]);
  });

  test.each([
    [{ bggId: 9000002 }, [2, 'Harbour', true, 1]],
    [{ bggId: 9000003 }, [3, 'Lighthouse', false, 1]],
    [{ bggId: 9000004 }, [null, 'From a list', false, 1]],
    [{ bggId: 0 }, [null, 'From a list', false, 1]],
    [{ bggId: 0, id: 1 }, [1, 'Entered by hand', true, 1]],
  ])('a game at hand with %o is the stored one where there is one', async (values, expected) => {
    // `values` comes last, so only the case with `id: 1` has a row id to be found by.
    const game = { ...testGame(1), id: null, name: 'From a list', ...values };
    await loadCurrentGameByGameState(app, game);
    expect(shown()).toEqual(expected);
  });
});
