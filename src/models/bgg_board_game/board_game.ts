import type { BoardGamePoll } from '#/models/bgg_board_game/board_game_poll';

/** A designer, artist, mechanic, expansion, accessory, publisher, honour or version of a game. */
export type BoardGameObject = Readonly<{ objectId: number; name: string }>;

/** The position of a game in one ranking. */
export type BoardGameRank = Readonly<{
  /** "boardgame" is the ranking of all games; others are "strategygames", "wargames" ... */
  name: string;
  type: string;
  id: number;
  friendlyName: string;
  value: number;
  bayesaverage: number;
}>;

/** A game or expansion as BGG describes it. */
export type BoardGame = Readonly<{
  id: number | null;
  /** "boardgame" or "boardgameexpansion". */
  type: string;
  name: string;
  yearPublished: number;
  minPlayers: number;
  /** Minutes, as the two below. */
  playingTime: number;
  maxPlayers: number;
  minPlayTime: number;
  maxPlayTime: number;
  age: number;
  description: string;
  thumbnail: string;
  image: string;
  designers: readonly BoardGameObject[];
  artists: readonly BoardGameObject[];
  mechanics: readonly BoardGameObject[];
  expansions: readonly BoardGameObject[];
  accessories: readonly BoardGameObject[];
  publishers: readonly BoardGameObject[];
  honors: readonly BoardGameObject[];
  versions: readonly BoardGameObject[];
  /** The average rating of BGG's users. */
  average: number | null;
  /** How hard the game is, from 1 to 5. */
  averageweight: number | null;
  rankBoardgame: number | null;
  polls: readonly BoardGamePoll[];
  numComment: number | null;
  numWeights: number | null;
  usersRated: number | null;
  /** Only the rankings that the game has a place in. */
  ranks: readonly BoardGameRank[];
}>;
