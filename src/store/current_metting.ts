import type { ComplexGameState } from '#/models/complex_game_state';
import type { ImageState } from '#/models/image_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import { defineSlice } from '#/store/define_slice';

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

const slice = defineSlice(CurrentMettingState.init);

export const LoadCurrentMettingAction = slice.on(
  'LoadCurrentMettingAction',
  (_, metting: MettingState) => ({ ...CurrentMettingState.init(), metting }),
);
/** The game night as changed, with all that the page shows of it. */
export const UpdateCurrentMettingAction = slice.set('UpdateCurrentMettingAction', 'metting');
export const LoadPlaysCurrentMettingAction = slice.set('LoadPlaysCurrentMettingAction', 'plays');
export const LoadPlayersMettingCurrentMettingAction = slice.set(
  'LoadPlayersMettingCurrentMettingAction',
  'players',
);
export const LoadComplexGamesCurrentMettingAction = slice.set(
  'LoadComplexGamesCurrentMettingAction',
  'complexGames',
);
export const LoadImagesCurrentMettingAction = slice.set('LoadImagesCurrentMettingAction', 'images');
export const AddingNewPlayCurrentMettingAction = slice.set(
  'AddingNewPlayCurrentMettingAction',
  'isAddingPlay',
);

export const currentMettingStateReducer = slice.reducer;
