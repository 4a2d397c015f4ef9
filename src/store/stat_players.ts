import { createAction } from '@reduxjs/toolkit';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The comparison of players. What it compares is saved. */
export type StatPlayersState = Readonly<{
  idPlayers: readonly number[];
  playRange: PlayRangeState;
  /** Leaves out plays in which others took part. */
  onlyThesePlayers: boolean;
  players: readonly PlayerState[];
  plays: readonly PlayState[];
}>;

export const StatPlayersState = {
  init: (): StatPlayersState => ({
    idPlayers: [],
    playRange: PlayRangeState.init(),
    onlyThesePlayers: false,
    players: [],
    plays: [],
  }),
};

/** Carries all players to compare, not only the added one. */
export const LoadStatPlayersAddPlayerIdsAction = createAction<readonly number[]>(
  'LoadStatPlayersAddPlayerIdsAction',
);
export const LoadStatPlayersPlayersAction = createAction<readonly PlayerState[]>(
  'LoadStatPlayersPlayersAction',
);
export const LoadStatPlayersPlaysAction = createAction<readonly PlayState[]>(
  'LoadStatPlayersPlaysAction',
);
export const LoadStatPlayersPlayRangeAction = createAction<PlayRangeState>(
  'LoadStatPlayersPlayRangeAction',
);
export const StatPlayersOnlyThesePlayersAction = createAction<boolean>(
  'StatPlayersOnlyThesePlayersAction',
);

export const statPlayersReducer = sliceReducer(StatPlayersState.init, slice =>
  slice
    .set(LoadStatPlayersAddPlayerIdsAction, 'idPlayers')
    .set(LoadStatPlayersPlayersAction, 'players')
    .set(LoadStatPlayersPlaysAction, 'plays')
    .set(LoadStatPlayersPlayRangeAction, 'playRange')
    .set(StatPlayersOnlyThesePlayersAction, 'onlyThesePlayers'),
);
