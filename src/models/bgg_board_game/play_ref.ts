import type { PlayTexts } from '#/models/play_texts';

export type PlayerRef = Readonly<{
  /** The BGG user name, "" for a player without account. */
  username: string;
  name: string;
  bggUserId: number;
  /** Null also for scores that are no whole number. */
  score: number | null;
  win: boolean;
  rating: number;
  color: string | null;
  startPosition: number;
}>;

/** One play in a BGG user's log. */
export type PlayRef = Readonly<{
  id: number | null;
  /** "yyyy-MM-dd". */
  date: string;
  comments: string;
  location: string;
  /** How many plays the entry stands for. */
  quantity: number;
  /** Minutes. */
  length: number;
  /** 0 or 1, as `nowinstats`. */
  incomplete: number;
  gameName: string;
  gameId: number;
  players: readonly PlayerRef[];
  nowinstats: number;
  /** All of it as it was typed on BGG. */
  texts: PlayTexts;
}>;

/** One page of a BGG user's log. */
export type PlaysRef = Readonly<{
  username: string;
  userId: number;
  /** The number of plays on all pages. */
  total: number;
  page: number;
  plays: readonly PlayRef[];
}>;
