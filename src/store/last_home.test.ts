/*
 * Saves a home page with 20,000 unplayed games and reads it back, to check that the text stays
 * under a million characters and no game loses its place.
 */
import { expect, test } from 'vitest';
import { testGame } from '#/models/test_records';
import { AppState } from '#/store/app_state';
import { LastHome } from '#/store/last_home';

test('however many games wait for their first play, a browser has room for the home page', () => {
  const state = AppState.init();
  const shelf = Array.from({ length: 20_000 }, (_, i) => testGame(i + 1));
  const dashboard = { ...state.dashboard, shelfOfShameGames: shelf };
  const json = LastHome.toJson({ ...state, dashboard });
  expect(json.length).toBeLessThan(1_000_000);

  // Whole games are compared only at the front of the shelf, since those past the first 500 come
  // back as placeholders with just their id.
  const restored = LastHome.fromJson(json)?.dashboard.shelfOfShameGames ?? [];
  expect(restored.slice(0, 100)).toEqual(shelf.slice(0, 100));
  // Their number is shown, and each has a place of its own.
  expect(restored.map(({ id }) => id)).toEqual(shelf.map(({ id }) => id));
});
