import type { PlayersPlaysState } from '#/models/players_plays_state';

/** The scores of a play while they are counted. */
export type PointMiniAppState = Readonly<{
  playId: number;
  players: readonly PlayersPlaysState[];
}>;
