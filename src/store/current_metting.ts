import { createAction } from '@reduxjs/toolkit';
import type { ComplexGameState } from '#/models/complex_game_state';
import type { ImageState } from '#/models/image_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import { sliceReducer } from '#/store/slice_reducer';

/** The game night's page. */
export type CurrentMettingState = Readonly<{
  metting: MettingState | null;
  /** null until they have been read. */
  plays: readonly PlayState[] | null;
  /** The standings. */
  players: readonly PlayerScore[];
  complexGames: readonly ComplexGameState[];
  images: readonly ImageState[];
  /** Serves the dashboard as well. */
  isAddingPlay: boolean;
}>;

export const CurrentMettingState = {
  init: (): CurrentMettingState => ({
    metting: null,
    plays: null,
    players: [],
    complexGames: [],
    images: [],
    isAddingPlay: false,
  }),
};

export const LoadCurrentMettingAction = createAction<MettingState>('LoadCurrentMettingAction');
/** The game night as changed, with all that the page shows of it. */
export const UpdateCurrentMettingAction = createAction<MettingState>('UpdateCurrentMettingAction');
export const LoadPlaysCurrentMettingAction = createAction<readonly PlayState[]>(
  'LoadPlaysCurrentMettingAction',
);
export const LoadPlayersMettingCurrentMettingAction = createAction<readonly PlayerScore[]>(
  'LoadPlayersMettingCurrentMettingAction',
);
export const LoadComplexGamesCurrentMettingAction = createAction<readonly ComplexGameState[]>(
  'LoadComplexGamesCurrentMettingAction',
);
export const LoadImagesCurrentMettingAction = createAction<readonly ImageState[]>(
  'LoadImagesCurrentMettingAction',
);
export const AddingNewPlayCurrentMettingAction = createAction<boolean>(
  'AddingNewPlayCurrentMettingAction',
);

export const currentMettingStateReducer = sliceReducer(CurrentMettingState.init, slice =>
  slice
    .on(LoadCurrentMettingAction, (_, metting) => ({ ...CurrentMettingState.init(), metting }))
    .set(UpdateCurrentMettingAction, 'metting')
    .set(LoadPlaysCurrentMettingAction, 'plays')
    .set(LoadPlayersMettingCurrentMettingAction, 'players')
    .set(LoadComplexGamesCurrentMettingAction, 'complexGames')
    .set(LoadImagesCurrentMettingAction, 'images')
    .set(AddingNewPlayCurrentMettingAction, 'isAddingPlay'),
);
