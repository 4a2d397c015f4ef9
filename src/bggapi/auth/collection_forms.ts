/*
 * Builds the forms that change a user's collection, one action each. Changes to an existing entry
 * share the fields of `change`, and `form` turns all values into text.
 */
import { type Form, form } from '#/bggapi/auth/form';
import { toBeautifulString } from '#/extensions/double';
import type { GameState } from '#/models/game_state';

/**
 * Without a `bggCollId`, `form` drops `collid`, and only `objectid` names the game.
 */
const change = (fieldname: string, game: GameState) => ({
  ajax: 1,
  objecttype: 'thing',
  action: 'savedata',
  fieldname,
  collid: game.bggCollId,
  objectid: game.bggId,
});

export const addGameForm = (bggId: number): Form =>
  form({ ajax: 1, objecttype: 'thing', action: 'additem', objectid: bggId });

/**
 * Empty notes are still sent, as `form` drops only null and undefined.
 */
export const commentForm = (game: GameState): Form =>
  form({ ...change('comment', game), value: game.notes });

export const ratingForm = (game: GameState, rating: number): Form =>
  form({ ...change('rating', game), rating: toBeautifulString(rating) });

/**
 * A priority of 0 or none is sent as 3.
 */
export const statusForm = (game: GameState): Form =>
  form({
    ...change('status', game),
    own: game.own,
    prevowned: game.prevowned,
    fortrade: game.fortrade,
    want: game.want,
    wanttobuy: game.wanttobuy,
    wanttoplay: game.wanttoplay,
    preordered: game.preordered,
    wishlist: game.wishlist,
    wishlistpriority: game.wishlistpriority || 3,
  });

export const deleteGameForm = (bggId: number, collId: number): Form =>
  form({ ajax: 1, objecttype: 'thing', action: 'delete', collid: collId, objectid: bggId });
