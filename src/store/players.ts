import type { PlayerState } from '#/models/player_state';
import { defineSlice } from '#/store/define_slice';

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

const slice = defineSlice(PlayersState.init);

export const LoadPlayersAction = slice.set('LoadPlayersAction', 'players');
export const LoadingPlayersAction = slice.set('LoadingPlayersAction', 'loading');
export const LoadHIndexMePlayerAction = slice.on(
  'LoadHIndexMePlayerAction',
  (
    state,
    hIndex: Pick<PlayersState, 'hIndexMePlayer' | 'hIndexProgressMePlayer' | 'lastPlayDate'>,
  ) => ({ ...state, ...hIndex }),
);

export const playersStateReducer = slice.reducer;
