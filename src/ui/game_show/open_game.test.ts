/*
 * Tests that opening a game prefers the stored record, turns to BGG otherwise and never leaves a
 * wrong or doubled page on the stack. The fake BGG service is shared by all tests, while each test
 * gets a new app with the same three stored games.
 */
import { beforeEach, expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import type { GameState } from '#/models/game_state';
import { testGame } from '#/models/test_records';
import { memoryPlatform } from '#/platform/platform';
import { testBackup } from '#/services/backup/test_backup';
import { openGame, openGameByBGGId } from '#/ui/game_show/open_game';
import { bggForTests } from '../../../fake_bgg/test_bgg';

const service = await bggForTests({ games: 1000 });
let app: Awaited<ReturnType<typeof testApp>>;

// Must stand before the hook that restores the backup, as that one needs the app made here.
beforeEach(async () => {
  app = await testApp({ ...memoryPlatform(), createHttpClient: service.newClient });
});

/**
 * Sums up the top page as id, name and whether the game is local, or null if that page is not
 * about a game.
 */
const shown = () => {
  const content = app.navigator.stack.at(-1)?.content;
  if (typeof content !== 'object' || !('about' in content) || !content.about) return null;
  const { game, local } = content.about as { game: GameState; local: boolean };
  return [game.id, game.name, local];
};
const firstGame = () => {
  const [game] = service.bgg.world.games.values();
  if (!game) throw new Error('There are no games');
  return game;
};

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

test('a game is opened from the log, or else from BGG', async () => {
  expect(await openGameByBGGId(app, 9000002)).toBeNull();
  expect(shown()).toEqual([2, 'Harbour', true]);
  // A stored game with `visible` 0 keeps its id but does not count as local.
  expect(await openGameByBGGId(app, 9000003)).toBeNull();
  expect(shown()).toEqual([3, 'Lighthouse', false]);
  const { id, name } = firstGame();
  expect(await openGameByBGGId(app, id)).toBeNull();
  // The id is null because a game fetched from BGG is shown without being stored.
  expect(shown()).toEqual([null, name, false]);
});

test('nothing opens when there is no such game, or BGG does not answer', async () => {
  const { id } = firstGame();
  service.bgg.next({ match: '/xmlapi2/thing', status: 500 });
  expect(await openGameByBGGId(app, id)).toBe('bgg_no_answer');
  // An id that BGG does not know gives another problem than a failed answer, and 0 must not match
  // the stored game whose `bggId` is 0.
  for (const unknown of [0, 987654321]) {
    expect(await openGameByBGGId(app, unknown)).toBe('not_on_bgg');
  }
  expect(shown()).toBeNull();
});

test('a second tap opens no second page, and an answer that comes late none at all', async () => {
  const game = { ...testGame(2), id: null, bggId: 9000002 };
  // Both calls start before either has finished. The stack then holds the first page and one page
  // of the game.
  await Promise.all([openGame(app, game), openGame(app, game)]);
  expect(app.navigator.stack).toHaveLength(2);

  const opening = openGameByBGGId(app, firstGame().id);
  // The user goes back while BGG is still being asked, so the late answer is dropped without a
  // problem being reported.
  app.navigator.pop();
  expect(await opening).toBeNull();
  expect(app.navigator.stack).toHaveLength(1);
});

test.each([
  [{ bggId: 9000002 }, [2, 'Harbour', true]],
  [{ bggId: 9000003 }, [3, 'Lighthouse', false]],
  [{ bggId: 9000004 }, [null, 'From a list', false]],
  [{ bggId: 0 }, [null, 'From a list', false]],
  [{ id: 1 }, [1, 'From a list', true]],
])('a game at hand with %o is the stored one where there is one', async (values, expected) => {
  // `values` comes last so that it can override the null id. With id 1 the given game is used as
  // it is, which is why its name stays "From a list".
  await openGame(app, { ...testGame(1), id: null, name: 'From a list', ...values });
  expect(shown()).toEqual(expected);
});
