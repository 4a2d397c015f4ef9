/*
 * Checks the collection list and the two lists of the dashboard on a log that is restored before
 * each test. The five games differ in what the lists look at: owned or not, expansion, hidden,
 * played or not. The tests run the updates and then compare names and play counts in the store.
 */
import { beforeEach, expect, test } from 'vitest';
import { keepCurrent } from '#/app/keep_current';
import { testApp } from '#/app/test_app';
import { eventually } from '#/async/test_eventually';
import { updateGames, updateListOfGamesDashboard } from '#/lists/games';
import type { GameState } from '#/models/game_state';
import { testBackup } from '#/services/backup/test_backup';
import { searchGameTypes } from '#/store/search_game_types';

let app: Awaited<ReturnType<typeof testApp>>;

const played = (gameId: number, playDate: string, quantity = 1) => ({ gameId, playDate, quantity });
const countsOf = (games: readonly GameState[]) =>
  games.map(({ name, countPlays }) => [name, countPlays]);

beforeEach(async () => {
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour', own: 1 },
        { id: 2, name: 'Attic', own: 1 },
        { id: 3, name: 'Harbour: Storm', own: 1, expansion: 1 },
        { id: 4, name: 'Lighthouse' },
        { id: 5, name: 'Sold and hidden', own: 1, visible: 0 },
      ],
      plays: [
        played(1, '2024-03-07 18:00:00', 2),
        played(1, '2024-03-09'),
        played(4, '2023-01-01'),
        played(5, '2024-03-09'),
      ],
    }),
  );
});

test('shows the collection with its plays, as the filters are when it has been read', async () => {
  const stop = keepCurrent(app, [updateGames]);
  // The filter is set after keepCurrent has begun, and still has to hold for what is shown:
  // Lighthouse, which is not owned, must be missing.
  app.store.dispatch(searchGameTypes.OWN.search(true));
  await eventually(() => expect(app.store.getState().games.games).not.toBeNull());
  stop();
  const games = app.store.getState().games.games ?? [];
  // Harbour has 2 + 1 plays, since a quantity counts in full. The hidden game is left out although
  // it is owned and was played.
  expect(countsOf(games)).toEqual([
    ['Attic', 0],
    ['Harbour', 3],
    ['Harbour: Storm', 0],
  ]);
  expect(games[1]?.lastPlay).toBe('2024-03-09 00:00:00');
});

test('games that were read before follow what has changed since', async () => {
  await updateGames(app);
  await app.repository.gamesService.deleteGameById(2);
  // This is the play with quantity 2, so Harbour falls from 3 to 1.
  await app.repository.playsService.deletePlayById(1);
  await updateGames(app);
  expect(countsOf(app.store.getState().games.games ?? [])).toEqual([
    ['Harbour', 1],
    ['Harbour: Storm', 0],
    ['Lighthouse', 1],
  ]);
});

test('the dashboard lists what was never played, and what was played most', async () => {
  await updateListOfGamesDashboard(app);
  const { shelfOfShameGames, tenMorePlayedGames } = app.store.getState().dashboard;
  // Harbour: Storm is unplayed too, but it is an expansion.
  expect(countsOf(shelfOfShameGames)).toEqual([['Attic', 0]]);
  expect(countsOf(tenMorePlayedGames)).toEqual([
    ['Harbour', 3],
    ['Lighthouse', 1],
    ['Attic', 0],
    ['Harbour: Storm', 0],
  ]);
});
