import type { StoredGame } from '#/models/game_state';

/** Totals of the plays of a game. */
export type InfoGame = Readonly<{
  game: StoredGame;
  playsCount: number;
  playsWin: number;
  totalScore: number;
  gamesWithScore: number;
  bestScore: number;
  lowestScore: number;
  /** Minutes. */
  timePlayed: number;
}>;

/** How long plays with one number of players took. */
export type InfoGameLength = Readonly<{
  numPlayers: number;
  /** Minutes. */
  totalLength: number;
  gamesWithLength: number;
}>;
