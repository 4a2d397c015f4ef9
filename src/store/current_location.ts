import { createAction } from '@reduxjs/toolkit';
import type { InfoGame } from '#/models/info_game';
import type { InfoPlayerRangeDates } from '#/models/info_player';
import type { LocationState } from '#/models/location_state';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { sliceReducer } from '#/store/slice_reducer';

export type CurrentLocationState = Readonly<{
  location: LocationState | null;
  /** null while they are being counted. */
  infoGames: readonly InfoGame[] | null;
  /** The points of the chart. */
  rangeDates: readonly InfoPlayerRangeDates[];
  plays: readonly PlayState[];
  /** One period for all locations. Saved. */
  playRange: PlayRangeState;
}>;

export const CurrentLocationState = {
  init: (): CurrentLocationState => ({
    location: null,
    infoGames: null,
    rangeDates: [],
    plays: [],
    playRange: PlayRangeState.init(),
  }),
};

export const LoadCurrentLocationAction = createAction<LocationState>('LoadCurrentLocationAction');
/** The location as changed, with all that the page shows of it. */
export const UpdateCurrentLocationAction = createAction<LocationState>(
  'UpdateCurrentLocationAction',
);
export const LoadCurrentLocationInfoGameAction = createAction<readonly InfoGame[]>(
  'LoadCurrentLocationInfoGameAction',
);
export const LoadCurrentLocationRangeDatesAction = createAction<readonly InfoPlayerRangeDates[]>(
  'LoadCurrentLocationRangeDatesAction',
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
    .set(UpdateCurrentLocationAction, 'location')
    .set(LoadCurrentLocationInfoGameAction, 'infoGames')
    .set(LoadCurrentLocationRangeDatesAction, 'rangeDates')
    .set(LoadCurrentLocationPlaysAction, 'plays')
    .set(LoadCurrentLocationPlayRangeAction, 'playRange'),
);
