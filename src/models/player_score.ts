import type { PlayerState } from '#/models/player_state';

/** One line of the standings of a meeting, league or campaign. */
export type PlayerScore = Readonly<{
  player: PlayerState;
  score: number;
  /** From 1; 0 until the places are given. */
  position: number;
}>;
