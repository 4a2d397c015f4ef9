/*
 * Runs the collection's view model against a test app whose log holds three games, and checks what
 * the filters, new games and the CSV share make of them. openCollection() builds that app and
 * hands out functions that look at the store afresh on each call. The operations under test only
 * dispatch settings, so each test reads the lists again before it looks at the names. A missing
 * read() would leave the expectations looking at the previous list.
 */
import { expect, test } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { eachStatus } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { addToCollection, createGame } from '#/modules/new_game';
import { activeFilters } from '#/ui/games/viewmodels/active_filters';
import { GameContainerViewModel } from '#/ui/games/viewmodels/game_container_view_model';
import { GamesActionsViewModel } from '#/ui/games/viewmodels/games_actions_view_model';

/**
 * The three games differ so that each filter splits them: Almanac is owned and ends at 2 players,
 * Bridges is on the wishlist and goes up to 5, and Bridges: Fog is the only expansion.
 */
async function openCollection() {
  const app = await testApp();
  const { gamesService } = app.repository;
  // The test's own fields are spread last, so they win over the empty row and even over visible.
  // Statuses are 1 here and not true, because this is the row as the repository stores it.
  const add = (name: string, game: Partial<GameRepository>) =>
    gamesService.addGame({ ...GameRepository.empty(), name, visible: 1, ...game });
  await add('Almanac', { own: 1, maxPlayers: 2 });
  await add('Bridges', { wishlist: 1, maxPlayers: 5 });
  await add('Bridges: Fog', { expansion: 1, maxPlayers: 5 });
  const operations = GameContainerViewModel.operations(app);
  const read = () => readAll(app, GameContainerViewModel);
  await read();
  // A function and not a value, since select() gives a snapshot that would be out of date after
  // the next dispatch. The operations are mixed in because activeFilters() takes both together,
  // and what it returns can be taken back with remove().
  const model = () => ({ ...GameContainerViewModel.select(app.store.getState()), ...operations });
  const names = () => model().games?.map(({ name }) => name);
  const filters = () => activeFilters(app.texts, model());
  return { app, operations, model, names, filters, read };
}

test('each filter in force can be taken back, and brings its games back', async () => {
  const { operations, names, filters, read } = await openCollection();
  operations.toggleShowExpansion();
  await read();
  // Hidden expansions do not count as a filter in force, although Bridges: Fog has left the list.
  expect(filters()).toEqual([]);
  expect(names()).toEqual(['Almanac', 'Bridges']);
  operations.changePlayersFilter(3);
  await read();
  operations.toggleSearchType('OWN');
  await read();
  operations.toggleSearchType('WISHLIST');
  await read();
  // Two statuses make one entry, and they add up: Bridges is not owned, but being on the wishlist
  // is enough. Almanac is owned and still drops out, because 3 players are more than its 2.
  expect(filters().map(({ text }) => text)).toEqual(['Players: 3', 'Collection: Owned, Wishlist']);
  expect(names()).toEqual(['Bridges']);
  // The first entry is the number of players. Without it Almanac is back, while the two statuses
  // stay in force and expansions stay hidden.
  filters()[0]?.remove();
  await read();
  expect(names()).toEqual(['Almanac', 'Bridges']);
  operations.showAllGames();
  await read();
  // Showing all games also turns the expansions on again, so the third name is Bridges: Fog.
  expect(names()).toHaveLength(3);
});

test('the last status that is taken away leaves the whole collection', async () => {
  const { operations, model, names, read } = await openCollection();
  operations.toggleSearchType('OWN');
  await read();
  expect(names()).toEqual(['Almanac']);
  // The second toggle takes OWN away. No status is left then, which has to switch searchAll on and
  // not leave an empty list.
  operations.toggleSearchType('OWN');
  await read();
  expect(model().searchAll).toBe(true);
  expect(names()).toHaveLength(3);
});

test('a collection that cannot be read never passes for an empty one', async () => {
  const app = await testApp();
  app.repository.gamesService.getGames = () => Promise.reject(new Error('disk'));
  await expect(readAll(app, GameContainerViewModel)).rejects.toThrow('disk');
  // Null means that the games have not been read, whereas an empty array would mean a collection
  // without games. A failed read has to leave the null in place.
  expect(app.store.getState().games.games).toBeNull();
});

test('a game that only a filter hides is not added again', async () => {
  const { app, operations } = await openCollection();
  // The name almanac differs from the stored one only in its capital, so it must find that game
  // and add no row. Quarry is new and makes the fourth.
  for (const name of ['almanac', 'Quarry']) await operations.createGame(name);
  const games = await app.repository.gamesService.getGames();
  expect(games.map(({ name }) => name).sort()).toEqual([
    'Almanac',
    'Bridges',
    'Bridges: Fog',
    'Quarry',
  ]);
});

test('a game outside of the collection joins it with its statuses', async () => {
  const { app, names, read } = await openCollection();
  const game = await createGame(app, 'Quarry');
  // Nobody has entered a number of players.
  expect(GameState.getDescription(app.texts, game)).toBe('');
  // Takes the new game out of the collection while its row stays in the log. addToCollection()
  // then has to bring back this same row, which is why the game is looked up by its id below.
  await app.repository.gamesService.updateGameVisible(game.id, false);
  await addToCollection(app, game, {
    ...eachStatus(status => status === 'wanttoplay'),
    wishlistpriority: 3,
  });
  await read();
  expect(names()).toContain('Quarry');
  const stored = app.store.getState().games.games?.find(({ id }) => id === game.id);
  // The row was built from a status map in which only wanttoplay is true, so own has to come back
  // as false.
  expect(stored).toMatchObject({ own: false, wanttoplay: true });
});

test('the games shown go out as a table', async () => {
  const { app, operations, read } = await openCollection();
  operations.toggleSearchType('WISHLIST');
  await read();
  await GamesActionsViewModel.operations(app).shareCsv();
  const [file] = app.platform.sharing.shared[0]?.files ?? [];
  const lines = (await file?.text())?.trim().split('\r\n');
  // One line for the header and one for Bridges, the only game on the wishlist. The trim() above
  // matters: a line break at the end would otherwise count as a third, empty line.
  expect(lines).toHaveLength(2);
  expect(lines?.[1]).toContain('"Bridges"');
});
