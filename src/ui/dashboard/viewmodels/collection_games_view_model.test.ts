/*
 * Checks the counters of the collection against a real store: where a tap on one leads, and which
 * of them are shown. The second test changes the ticks through one view model and looks at the
 * result through the other, as both use the same preferences.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { LoadNumberOfPlayersFilterAction, LoadTagsFilterAction } from '#/store/games';
import { gamesSearch } from '#/ui/games/open_games';
import { CollectionGamesViewModel } from './collection_games_view_model';
import { ItemsDashboardViewModel } from './items_dashboard_view_model';

test('a counter leads to its games alone, whatever was filtered before', async () => {
  const { store, ...app } = await testApp();
  const { showGames } = CollectionGamesViewModel.operations({ store, ...app });
  // Names the search flags that are on, so that a flag left over from an earlier counter would
  // show up in the list.
  const filters = () =>
    Object.entries(store.getState().games).flatMap(([name, value]) =>
      name.startsWith('search') && value === true ? name : [],
    );
  store.dispatch(LoadNumberOfPlayersFilterAction(7));
  store.dispatch(LoadTagsFilterAction(['party']));
  // The typed text is kept in gamesSearch and not in the store, so it is checked on its own.
  gamesSearch.type('harbour', 0, () => {});
  showGames('OWN');
  expect(gamesSearch.text).toBe('');
  expect(store.getState().games).toMatchObject({ numberOfPlayersFilter: 0, tags: [] });
  showGames('WISHLIST');
  expect(filters()).toEqual(['searchWishlist']);
  showGames('ALL');
  expect(filters()).toEqual(['searchAll']);
  expect(store.getState().tab).toBe('GAMES');
});

test('each tick shows or hides its own counter', async () => {
  const app = await testApp();
  const { show } = ItemsDashboardViewModel.operations(app);
  const shown = () =>
    CollectionGamesViewModel.select(app.store.getState()).counters.map(({ type }) => type);
  show('PREVOWNED', true);
  show('ALL', false);
  // PREVOWNED stands second although it was ticked last: the order is that of SearchGameType.
  expect(shown()).toEqual(['OWN', 'PREVOWNED', 'WANTTOPLAY', 'WISHLIST']);
});
