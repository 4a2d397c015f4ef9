/** One hit of a search. */
export type BoardGameRef = Readonly<{ id: number; yearPublished: number; name: string }>;

/** BGG gives this year for games whose year it does not know. */
export const UNKNOWN_YEAR = 1970;

export const BoardGameRef = {
  /** Empty when it is not known. */
  getYear: ({ yearPublished }: BoardGameRef): string =>
    yearPublished === UNKNOWN_YEAR ? '' : String(yearPublished),
};

/** Every name of a game, in all languages. */
export type BoardGameNamesRef = Readonly<{ names: readonly string[] }>;

/** One entry of the list of games that are talked about most. */
export type HotRef = Readonly<{
  id: number;
  rank: number;
  yearPublished: number;
  name: string;
  thumbnail: string;
}>;
