import { createAction } from '@reduxjs/toolkit';
import type { InfoGame } from '#/models/info_game';
import type { InfoPlayer } from '#/models/info_player';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { sliceReducer } from '#/store/slice_reducer';

export type CurrentPlayerState = Readonly<{
  player: PlayerState | null;
  infoPlayer: InfoPlayer | null;
  infoGames: readonly InfoGame[];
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
    locationIds: [],
    plays: [],
    hIndex: null,
    playRange: PlayRangeState.init(),
  }),
};

export const LoadCurrentPlayerAction = createAction<PlayerState>('LoadCurrentPlayerAction');
/** Prepares the page for plays that belong to no single player. */
export const LoadCurrentPlayerOnlyPlaysAction = createAction('LoadCurrentPlayerOnlyPlaysAction');
export const LoadCurrentInfoPlayerAction = createAction<InfoPlayer>('LoadCurrentInfoPlayerAction');
export const LoadCurrentInfoGameAction = createAction<readonly InfoGame[]>(
  'LoadCurrentInfoGameAction',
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
    .set(LoadCurrentInfoPlayerAction, 'infoPlayer')
    .set(LoadCurrentInfoGameAction, 'infoGames')
    .set(LoadCurrentLocationsAction, 'locationIds')
    .set(LoadCurrentPlayerPlaysAction, 'plays')
    .set(LoadCurrentPlayerHIndexAction, 'hIndex')
    .set(LoadCurrentPlayerPlayRangeAction, 'playRange'),
);
