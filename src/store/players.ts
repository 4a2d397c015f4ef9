import { createAction } from '@reduxjs/toolkit';
import type { PlayerState } from '#/models/player_state';
import { sliceReducer } from '#/store/slice_reducer';

export type PlayersState = Readonly<{
  players: readonly PlayerState[];
  /** Until it has been read for the first time. */
  loading: boolean;
  anonymousPlayer: PlayerState | null;
  automaPlayer: PlayerState | null;
  /** The h-index of the device's owner, how far the next one is reached, and the last play. Saved. */
  hIndexMePlayer: number | null;
  hIndexProgressMePlayer: number | null;
  lastPlayDate: string | null;
}>;

export const PlayersState = {
  init: (): PlayersState => ({
    players: [],
    loading: true,
    anonymousPlayer: null,
    automaPlayer: null,
    hIndexMePlayer: null,
    hIndexProgressMePlayer: null,
    lastPlayDate: null,
  }),
};

export const LoadPlayersAction = createAction<readonly PlayerState[]>('LoadPlayersAction');
export const LoadingPlayersAction = createAction<boolean>('LoadingPlayersAction');
export const LoadHIndexMePlayerAction = createAction<
  Pick<PlayersState, 'hIndexMePlayer' | 'hIndexProgressMePlayer' | 'lastPlayDate'>
>('LoadHIndexMePlayerAction');

export const playersStateReducer = sliceReducer(PlayersState.init, slice =>
  slice
    .set(LoadPlayersAction, 'players')
    .set(LoadingPlayersAction, 'loading')
    .on(LoadHIndexMePlayerAction, (state, hIndex) => ({ ...state, ...hIndex })),
);
