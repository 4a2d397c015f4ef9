import { expect, test } from 'vitest';
import {
  BoardGamesState,
  gamesStateReducer,
  LoadSearchAllAction,
  LoadSearchOwnAction,
  LoadSearchWishlistAction,
} from '#/store/games';

test('the search covers either the whole collection or the chosen statuses', () => {
  const byStatus = [LoadSearchOwnAction(true), LoadSearchWishlistAction(true)].reduce(
    gamesStateReducer,
    BoardGamesState.init(),
  );
  expect(byStatus).toMatchObject({ searchAll: false, searchOwn: true, searchWishlist: true });
  expect(gamesStateReducer(byStatus, LoadSearchAllAction(true))).toEqual(BoardGamesState.init());
});
