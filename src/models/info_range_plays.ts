import type { StoredGame } from '#/models/game_state';

/** A game and its plays in a period. */
export type InfoSimpleGame = Readonly<{
  game: StoredGame;
  playsCount: number;
}>;

/** Totals of a period. */
export type InfoRangePlays = Readonly<{
  countPlays: number;
  /** Different players, games and locations. */
  countPlayers: number;
  countGames: number;
  countLocations: number;
  /** The favourites, most played first. */
  games: readonly InfoSimpleGame[];
}>;
