import type { PlayerState } from '#/models/player_state';

/** A team of one play. */
export type TeamState = Readonly<{
  team: number;
  /** The first one gives the team its colour. */
  players: readonly PlayerState[];
  winner: boolean | null;
  score: number | null;
}>;
