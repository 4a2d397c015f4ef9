import { createAction } from '@reduxjs/toolkit';
import type { InfoGame } from '#/models/info_game';
import type { LocationState } from '#/models/location_state';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { sliceReducer } from '#/store/slice_reducer';

export type CurrentLocationState = Readonly<{
  location: LocationState | null;
  infoGames: readonly InfoGame[];
  plays: readonly PlayState[];
  /** One period for all locations. Saved. */
  playRange: PlayRangeState;
}>;

export const CurrentLocationState = {
  init: (): CurrentLocationState => ({
    location: null,
    infoGames: [],
    plays: [],
    playRange: PlayRangeState.init(),
  }),
};

export const LoadCurrentLocationAction = createAction<LocationState>('LoadCurrentLocationAction');
export const LoadCurrentLocationInfoGameAction = createAction<readonly InfoGame[]>(
  'LoadCurrentLocationInfoGameAction',
);
export const LoadCurrentLocationPlaysAction = createAction<readonly PlayState[]>(
  'LoadCurrentLocationPlaysAction',
);
export const LoadCurrentLocationPlayRangeAction = createAction<PlayRangeState>(
  'LoadCurrentLocationPlayRangeAction',
);

export const currentLocationStateReducer = sliceReducer(CurrentLocationState.init, slice =>
  slice
    .on(LoadCurrentLocationAction, ({ playRange }, location) => ({
      ...CurrentLocationState.init(),
      location,
      playRange,
    }))
    .set(LoadCurrentLocationInfoGameAction, 'infoGames')
    .set(LoadCurrentLocationPlaysAction, 'plays')
    .set(LoadCurrentLocationPlayRangeAction, 'playRange'),
);
