import type { PlayerState } from '#/models/player_state';

/** One player's result in one play. */
export type PlayersPlaysState = Readonly<{
  id: number | null;
  player: PlayerState;
  score: number | null;
  winner: boolean | null;
  startPlayer: boolean | null;
  seatOrder: number | null;
  /** The colour played, by its name: free text. */
  color: string | null;
  /** From 1; a play is played in teams when every player has one. */
  team: number | null;
}>;
