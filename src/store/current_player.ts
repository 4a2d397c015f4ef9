import { createAction } from '@reduxjs/toolkit';
import type { InfoGame } from '#/models/info_game';
import type { InfoPlayer, InfoPlayerRangeDates } from '#/models/info_player';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { sliceReducer } from '#/store/slice_reducer';

export type CurrentPlayerState = Readonly<{
  player: PlayerState | null;
  infoPlayer: InfoPlayer | null;
  infoGames: readonly InfoGame[];
  /** The points of the chart. */
  rangeDates: readonly InfoPlayerRangeDates[];
  locationIds: readonly number[];
  plays: readonly PlayState[];
  hIndex: number | null;
  /** One period for all players. Saved. */
  playRange: PlayRangeState;
}>;

export const CurrentPlayerState = {
  init: (): CurrentPlayerState => ({
    player: null,
    infoPlayer: null,
    infoGames: [],
    rangeDates: [],
    locationIds: [],
    plays: [],
    hIndex: null,
    playRange: PlayRangeState.init(),
  }),
};

export const LoadCurrentPlayerAction = createAction<PlayerState>('LoadCurrentPlayerAction');
/** Prepares the page for plays that belong to no single player. */
export const LoadCurrentPlayerOnlyPlaysAction = createAction('LoadCurrentPlayerOnlyPlaysAction');
/** The player as changed, with all that the page shows of them. */
export const UpdateCurrentPlayerAction = createAction<PlayerState>('UpdateCurrentPlayerAction');
export const LoadCurrentInfoPlayerAction = createAction<InfoPlayer>('LoadCurrentInfoPlayerAction');
export const LoadCurrentInfoGameAction = createAction<readonly InfoGame[]>(
  'LoadCurrentInfoGameAction',
);
export const LoadCurrentPlayerRangeDatesAction = createAction<readonly InfoPlayerRangeDates[]>(
  'LoadCurrentPlayerRangeDatesAction',
);
export const LoadCurrentLocationsAction = createAction<readonly number[]>(
  'LoadCurrentLocationsAction',
);
export const LoadCurrentPlayerPlaysAction = createAction<readonly PlayState[]>(
  'LoadCurrentPlayerPlaysAction',
);
export const LoadCurrentPlayerHIndexAction = createAction<number>('LoadCurrentPlayerHIndexAction');
export const LoadCurrentPlayerPlayRangeAction = createAction<PlayRangeState>(
  'LoadCurrentPlayerPlayRangeAction',
);

export const currentPlayerStateReducer = sliceReducer(CurrentPlayerState.init, slice =>
  slice
    .on(LoadCurrentPlayerAction, ({ playRange }, player) => ({
      ...CurrentPlayerState.init(),
      player,
      playRange,
    }))
    .on(LoadCurrentPlayerOnlyPlaysAction, ({ playRange }) => ({
      ...CurrentPlayerState.init(),
      playRange,
    }))
    .set(UpdateCurrentPlayerAction, 'player')
    .set(LoadCurrentInfoPlayerAction, 'infoPlayer')
    .set(LoadCurrentInfoGameAction, 'infoGames')
    .set(LoadCurrentPlayerRangeDatesAction, 'rangeDates')
    .set(LoadCurrentLocationsAction, 'locationIds')
    .set(LoadCurrentPlayerPlaysAction, 'plays')
    .set(LoadCurrentPlayerHIndexAction, 'hIndex')
    .set(LoadCurrentPlayerPlayRangeAction, 'playRange'),
);
