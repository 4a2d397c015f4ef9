import { createAction } from '@reduxjs/toolkit';
import type { LoadBGGStatus } from '#/models/enumerations';
import type { ItemRef } from '#/models/item_ref';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { sliceReducer } from '#/store/slice_reducer';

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

  /** What a request in the user's name needs; null while no account is connected. */
  getBGGUserData: ({ logged, username, password }: CollectionBGGState): BGGUserData | null =>
    logged && username && password ? { username, password } : null,
};

export const UsernameCollectionBGGAction = createAction<BGGUserData>('UsernameCollectionBGGAction');
export const BGGUserIdCollectionBGGAction = createAction<number>('BGGUserIdCollectionBGGAction');
export const LoggedBGGAction = createAction<boolean>('LoggedBGGAction');
export const LoadCollectionBGGAction = createAction<readonly ItemRef[]>('LoadCollectionBGGAction');
export const LoadBGGStatusCollectionBGGAction = createAction<LoadBGGStatus>(
  'LoadBGGStatusCollectionBGGAction',
);
/** Forgets the account. `LoggedBGGAction(false)` goes with it. */
export const DisconnectedBGGAction = createAction('DisconnectedBGGAction');

export const collectionBGGStateReducer = sliceReducer(CollectionBGGState.init, slice =>
  slice
    .on(UsernameCollectionBGGAction, (state, { username, password }) => ({
      ...state,
      username,
      password,
    }))
    .set(BGGUserIdCollectionBGGAction, 'bggUserId')
    .set(LoggedBGGAction, 'logged')
    .set(LoadCollectionBGGAction, 'items')
    .set(LoadBGGStatusCollectionBGGAction, 'loadBGGStatus')
    .on(DisconnectedBGGAction, state => ({
      ...state,
      username: null,
      password: null,
      bggUserId: null,
    })),
);
