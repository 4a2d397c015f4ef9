import type { PlayerState } from '#/models/player_state';

export type InfoPlayer = Readonly<{
  player: PlayerState;
  playsCount: number;
  playsWin: number;
}>;

/** A player's plays in one block of a chart. */
export type InfoPlayerRangeDates = Readonly<{
  infoPlayer: InfoPlayer;
  firstDay: string;
  lastDay: string;
}>;
