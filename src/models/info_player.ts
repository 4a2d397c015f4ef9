import type { InfoGame } from '#/models/info_game';
import type { PlayerState } from '#/models/player_state';

export type InfoPlayer = Readonly<{
  /** null for the plays of everybody. */
  player: PlayerState | null;
  playsCount: number;
  playsWin: number;
}>;

/** A player's plays in one block of a chart. */
export type InfoPlayerRangeDates = Readonly<{
  infoPlayer: InfoPlayer;
  firstDay: string;
  lastDay: string;
}>;

/** `winner` is missing where the plays are those of everybody. */
export type CountedPlay = Readonly<{ playDate: string; quantity: number; winner?: number }>;

/** All that a player's page says of the plays in a period. */
export type PlayerInfoExpanded = Readonly<{
  infoPlayer: InfoPlayer;
  infoGames: readonly InfoGame[];
  hIndex: number;
  locationIds: readonly number[];
  /** How many plays of the period the statistics leave out. */
  leftOut: number;
  /** One row for each time that counted. */
  rows: readonly CountedPlay[];
}>;
