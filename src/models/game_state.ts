import type { CalculateWinner } from '#/models/enumerations';

/** One game of the collection, or one that only a play, a meeting or BGG knows of. */
export type GameState = Readonly<{
  /** null for a game that is known only from BGG. */
  id: number | null;
  name: string;
  /** 0 for a game that was entered by hand. */
  bggId: number | null;
  bggCollId: number | null;
  yearPublished: number | null;
  minPlayers: number | null;
  maxPlayers: number | null;
  /** Minutes. */
  minPlayTime: number | null;
  maxPlayTime: number | null;
  minAge: number | null;
  /** A web address, or the name of a file in the pictures folder. */
  urlThumb: string | null;
  urlImage: string | null;
  widthImage: number;
  heightImage: number;
  /** Colours of the thumbnail, ARGB hex. */
  dominantColor: string | null;
  mutedColor: string | null;
  darkMutedColor: string | null;
  /** Names joined by ", ", shown as they are. */
  designers: string | null;
  artists: string | null;
  notes: string | null;
  own: boolean;
  prevowned: boolean;
  fortrade: boolean;
  want: boolean;
  wanttoplay: boolean;
  wanttobuy: boolean;
  wishlist: boolean;
  preordered: boolean;
  wishlistpriority: number | null;
  /** Part of the collection; other games are stored only because something refers to them. */
  visible: boolean;
  expansion: boolean;
  cooperative: boolean;
  average: number | null;
  averageweight: number | null;
  rankBoardgame: number | null;
  addedDate: string | null;
  myRating: number | null;
  calculateWinner: CalculateWinner;
  tags: readonly string[];
  copies: number;
  /** The rest is not stored with the game: it is filled in where it is shown. */
  countPlays: number | null;
  lastPlay: string | null;
  numFans: number | null;
  fanId: string | null;
}>;
