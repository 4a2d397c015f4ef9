import { createAction } from '@reduxjs/toolkit';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The comparison of players. What it compares is saved. */
export type StatPlayersState = Readonly<{
  idPlayers: readonly number[];
  playRange: PlayRangeState;
  /** Leaves out plays in which others took part. */
  onlyThesePlayers: boolean;
  /** null until they have been compared. */
  comparison: Comparison | null;
}>;

/** How some players have fared against each other. */
export type Comparison = Readonly<{
  players: readonly PlayerState[];
  /** Those in which all of them took part, newest first. */
  plays: readonly PlayState[];
  /** The standings: how often each one won, and the points for their places. */
  byWins: readonly PlayerScore[];
  byScore: readonly PlayerScore[];
}>;

export const StatPlayersState = {
  init: (): StatPlayersState => ({
    idPlayers: [],
    playRange: PlayRangeState.init(),
    onlyThesePlayers: false,
    comparison: null,
  }),
};

/** Carries all players to compare, not only the added one. */
export const LoadStatPlayersAddPlayerIdsAction = createAction<readonly number[]>(
  'LoadStatPlayersAddPlayerIdsAction',
);
export const LoadStatPlayersAction = createAction<Comparison | null>('LoadStatPlayersAction');
export const LoadStatPlayersPlayRangeAction = createAction<PlayRangeState>(
  'LoadStatPlayersPlayRangeAction',
);
export const StatPlayersOnlyThesePlayersAction = createAction<boolean>(
  'StatPlayersOnlyThesePlayersAction',
);

export const statPlayersReducer = sliceReducer(StatPlayersState.init, slice =>
  slice
    .set(LoadStatPlayersAddPlayerIdsAction, 'idPlayers')
    .set(LoadStatPlayersAction, 'comparison')
    .set(LoadStatPlayersPlayRangeAction, 'playRange')
    .set(StatPlayersOnlyThesePlayersAction, 'onlyThesePlayers'),
);
