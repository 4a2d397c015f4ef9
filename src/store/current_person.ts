import { createAction } from '@reduxjs/toolkit';
import type { ObjectType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { PersonState } from '#/models/person_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The page of a designer or artist. null stands for what has not been loaded. */
export type CurrentPersonState = Readonly<{
  person: PersonState | null;
  objectType: ObjectType | null;
  favorite: boolean | null;
  games: readonly GameState[] | null;
  /** Those in the collection. */
  myGames: readonly GameState[] | null;
}>;

export const CurrentPersonState = {
  init: (): CurrentPersonState => ({
    person: null,
    objectType: null,
    favorite: null,
    games: null,
    myGames: null,
  }),
};

export const LoadPersonAction =
  createAction<Readonly<{ person: PersonState; objectType: ObjectType }>>('LoadPersonAction');
export const LoadPersonGamesAction = createAction<readonly GameState[]>('LoadPersonGamesAction');
export const LoadPersonMyGamesAction =
  createAction<readonly GameState[]>('LoadPersonMyGamesAction');
export const LoadPersonFavoriteAction = createAction<boolean>('LoadPersonFavoriteAction');

export const currentPersonStateReducer = sliceReducer(CurrentPersonState.init, slice =>
  slice
    .on(LoadPersonAction, (_, opened) => ({ ...CurrentPersonState.init(), ...opened }))
    .set(LoadPersonGamesAction, 'games')
    .set(LoadPersonMyGamesAction, 'myGames')
    .set(LoadPersonFavoriteAction, 'favorite'),
);
