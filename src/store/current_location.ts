/*
 * Keeps the page of one location: its games, plays, chart and the period they are looked at for.
 * Opening a location clears the figures of the last one but carries the period over, and the
 * actions that follow fill in one field each.
 */
import type { InfoGame } from '#/models/info_game';
import type { InfoPlayerRangeDates } from '#/models/info_player';
import type { LocationState } from '#/models/location_state';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { defineSlice } from '#/store/define_slice';

type CurrentLocationState = Readonly<{
  location: LocationState | null;
  /** null while they are being counted. */
  infoGames: readonly InfoGame[] | null;
  /** How many plays the figures leave out. */
  leftOut: number;
  /** The points of the chart. */
  rangeDates: readonly InfoPlayerRangeDates[];
  plays: readonly PlayState[];
  /** One period for all locations. Saved. */
  playRange: PlayRangeState;
}>;

const CurrentLocationState = {
  init: (): CurrentLocationState => ({
    location: null,
    infoGames: null,
    leftOut: 0,
    rangeDates: [],
    plays: [],
    playRange: PlayRangeState.init(),
  }),
};

const slice = defineSlice(CurrentLocationState.init);

/**
 * The period is taken from the old state and put after the initial one, which would otherwise
 * reset it.
 */
export const LoadCurrentLocationAction = slice.on(
  'LoadCurrentLocationAction',
  ({ playRange }, location: LocationState) => ({
    ...CurrentLocationState.init(),
    location,
    playRange,
  }),
);
/** The location as changed; what else the page shows stays. */
export const UpdateCurrentLocationAction = slice.set('UpdateCurrentLocationAction', 'location');
export const LoadCurrentLocationInfoGameAction = slice.set(
  'LoadCurrentLocationInfoGameAction',
  'infoGames',
);
export const LoadCurrentLocationLeftOutAction = slice.set(
  'LoadCurrentLocationLeftOutAction',
  'leftOut',
);
export const LoadCurrentLocationRangeDatesAction = slice.set(
  'LoadCurrentLocationRangeDatesAction',
  'rangeDates',
);
export const LoadCurrentLocationPlaysAction = slice.set('LoadCurrentLocationPlaysAction', 'plays');
/**
 * Changes the period alone. The games, plays and chart points stay those of the old period until
 * they are loaded again.
 */
export const LoadCurrentLocationPlayRangeAction = slice.set(
  'LoadCurrentLocationPlayRangeAction',
  'playRange',
);

export const currentLocationStateReducer = slice.reducer;
