import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';
import { defineSlice } from '#/store/define_slice';

/** The comparison of players. The selected players are saved. */
type StatPlayersState = Readonly<{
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
  /** The plays in which all of them took part, newest first. */
  plays: readonly PlayState[];
  /** The standings: how often each one won, and the points for their places. */
  byWins: readonly PlayerScore[];
  byScore: readonly PlayerScore[];
}>;

const StatPlayersState = {
  init: (): StatPlayersState => ({
    idPlayers: [],
    playRange: PlayRangeState.init(),
    onlyThesePlayers: false,
    comparison: null,
  }),
};

const slice = defineSlice(StatPlayersState.init);

/** Carries all players to compare, not only the added one. */
export const LoadStatPlayersAddPlayerIdsAction = slice.set(
  'LoadStatPlayersAddPlayerIdsAction',
  'idPlayers',
);
export const LoadStatPlayersAction = slice.set('LoadStatPlayersAction', 'comparison');
export const LoadStatPlayersPlayRangeAction = slice.set(
  'LoadStatPlayersPlayRangeAction',
  'playRange',
);
export const StatPlayersOnlyThesePlayersAction = slice.set(
  'StatPlayersOnlyThesePlayersAction',
  'onlyThesePlayers',
);

export const statPlayersReducer = slice.reducer;
