/*
 * Holds the player records with the anonymous and the automa player, next to the saved h-index
 * values of the device's owner. Null stands for a value that has not been set, so an empty
 * `players` list differs from null.
 */
import type { PlayerState } from '#/models/player_state';
import { defineSlice } from '#/store/define_slice';

export type PlayersState = Readonly<{
  players: readonly PlayerState[] | null;
  anonymousPlayer: PlayerState | null;
  automaPlayer: PlayerState | null;
  /** The h-index of the device's owner, how far the next one is reached, and the last play. Saved. */
  hIndexMePlayer: number | null;
  hIndexProgressMePlayer: number | null;
  lastPlayDate: string | null;
}>;

export const PlayersState = {
  init: (): PlayersState => ({
    players: null,
    anonymousPlayer: null,
    automaPlayer: null,
    hIndexMePlayer: null,
    hIndexProgressMePlayer: null,
    lastPlayDate: null,
  }),
};

const slice = defineSlice(PlayersState.init);

export const LoadPlayersAction = slice.set('LoadPlayersAction', 'players');
/**
 * Takes the three h-index values as one payload, so they change in a single step; the player
 * fields pass through untouched.
 */
export const LoadHIndexMePlayerAction = slice.on(
  'LoadHIndexMePlayerAction',
  (
    state,
    hIndex: Pick<PlayersState, 'hIndexMePlayer' | 'hIndexProgressMePlayer' | 'lastPlayDate'>,
  ) => ({ ...state, ...hIndex }),
);

export const playersStateReducer = slice.reducer;
