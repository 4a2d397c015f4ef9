/*
 * Keeps the page of one player: figures, games, locations, plays and chart for a chosen period. It
 * can also be opened with no player, to show plays alone. Both ways of opening clear the page but
 * keep the period, and each part is then loaded by its own action.
 */
import type { InfoGame } from '#/models/info_game';
import type { InfoPlayer, InfoPlayerRangeDates } from '#/models/info_player';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { defineSlice } from '#/store/define_slice';

type CurrentPlayerState = Readonly<{
  player: PlayerState | null;
  infoPlayer: InfoPlayer | null;
  /** How many plays the figures leave out. */
  leftOut: number;
  /**
   * Starts as an empty list, so unlike hIndex it does not show whether it has been loaded.
   */
  infoGames: readonly InfoGame[];
  /** The points of the chart. */
  rangeDates: readonly InfoPlayerRangeDates[];
  locationIds: readonly number[];
  plays: readonly PlayState[];
  /**
   * null until it has been worked out, since 0 is a real value for a player with no plays.
   */
  hIndex: number | null;
  /** One period for all players. Saved. */
  playRange: PlayRangeState;
}>;

const CurrentPlayerState = {
  init: (): CurrentPlayerState => ({
    player: null,
    infoPlayer: null,
    leftOut: 0,
    infoGames: [],
    rangeDates: [],
    locationIds: [],
    plays: [],
    hIndex: null,
    playRange: PlayRangeState.init(),
  }),
};

const slice = defineSlice(CurrentPlayerState.init);

/**
 * Only playRange is read from the old state; any other field to be kept between players has to be
 * carried over here in the same way.
 */
export const LoadCurrentPlayerAction = slice.on(
  'LoadCurrentPlayerAction',
  ({ playRange }, player: PlayerState) => ({
    ...CurrentPlayerState.init(),
    player,
    playRange,
  }),
);
/** Prepares the page for plays that belong to no single player. */
export const LoadCurrentPlayerOnlyPlaysAction = slice.on(
  'LoadCurrentPlayerOnlyPlaysAction',
  ({ playRange }) => ({
    ...CurrentPlayerState.init(),
    playRange,
  }),
);
/** The player as changed, with all that the page shows of them. */
export const UpdateCurrentPlayerAction = slice.set('UpdateCurrentPlayerAction', 'player');
export const LoadCurrentInfoPlayerAction = slice.set('LoadCurrentInfoPlayerAction', 'infoPlayer');
export const LoadCurrentPlayerLeftOutAction = slice.set(
  'LoadCurrentPlayerLeftOutAction',
  'leftOut',
);
export const LoadCurrentInfoGameAction = slice.set('LoadCurrentInfoGameAction', 'infoGames');
export const LoadCurrentPlayerRangeDatesAction = slice.set(
  'LoadCurrentPlayerRangeDatesAction',
  'rangeDates',
);
export const LoadCurrentLocationsAction = slice.set('LoadCurrentLocationsAction', 'locationIds');
export const LoadCurrentPlayerPlaysAction = slice.set('LoadCurrentPlayerPlaysAction', 'plays');
export const LoadCurrentPlayerHIndexAction = slice.set('LoadCurrentPlayerHIndexAction', 'hIndex');
/**
 * Does not touch the figures, which must be loaded again to fit the new period.
 */
export const LoadCurrentPlayerPlayRangeAction = slice.set(
  'LoadCurrentPlayerPlayRangeAction',
  'playRange',
);

export const currentPlayerStateReducer = slice.reducer;
