/*
 * Runs search actions through the reducer to check that the whole collection and single statuses
 * exclude each other.
 */
import { expect, test } from 'vitest';
import { BoardGamesState, gamesStateReducer } from '#/store/games';
import { searchGameTypes } from '#/store/search_game_types';

test('the search covers either the whole collection or the chosen statuses', () => {
  const { ALL, OWN, WISHLIST } = searchGameTypes;
  const byStatus = [OWN.search(true), WISHLIST.search(true)].reduce(
    gamesStateReducer,
    BoardGamesState.init(),
  );
  expect(byStatus).toMatchObject({ searchAll: false, searchOwn: true, searchWishlist: true });
  // Both statuses fall back to false, which leaves exactly the initial state.
  expect(gamesStateReducer(byStatus, ALL.search(true))).toEqual(BoardGamesState.init());
});
