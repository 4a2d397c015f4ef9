import type { LoadBGGStatus } from '#/models/enumerations';
import type { ItemRef } from '#/models/item_ref';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { defineSlice } from '#/store/define_slice';

/** The user's BGG account and the collection found there. */
export type CollectionBGGState = Readonly<{
  items: readonly ItemRef[];
  /** Saved, as are the user id and whether the account is connected. */
  username: string | null;
  /** Kept apart from everything else that is saved, and encrypted. Never show or log it. */
  password: string | null;
  bggUserId: number | null;
  logged: boolean;
  loadBGGStatus: LoadBGGStatus;
}>;

export const CollectionBGGState = {
  init: (): CollectionBGGState => ({
    items: [],
    username: null,
    password: null,
    bggUserId: null,
    logged: false,
    loadBGGStatus: 'USERNAME',
  }),

  /** The account for requests to BGG; null while none is connected. */
  getBGGUserData: ({ logged, username, password }: CollectionBGGState): BGGUserData | null =>
    logged && username && password ? { username, password } : null,
};

const slice = defineSlice(CollectionBGGState.init);

export const UsernameCollectionBGGAction = slice.on(
  'UsernameCollectionBGGAction',
  (state, { username, password }: BGGUserData) => ({
    ...state,
    username,
    password,
  }),
);
export const BGGUserIdCollectionBGGAction = slice.set('BGGUserIdCollectionBGGAction', 'bggUserId');
export const LoggedBGGAction = slice.set('LoggedBGGAction', 'logged');
export const LoadCollectionBGGAction = slice.set('LoadCollectionBGGAction', 'items');
export const LoadBGGStatusCollectionBGGAction = slice.set(
  'LoadBGGStatusCollectionBGGAction',
  'loadBGGStatus',
);
/** Forgets the account. `LoggedBGGAction(false)` goes with it. */
export const DisconnectedBGGAction = slice.on('DisconnectedBGGAction', state => ({
  ...state,
  username: null,
  password: null,
  bggUserId: null,
}));

export const collectionBGGStateReducer = slice.reducer;
