/** One hit of a search. */
export type BoardGameRef = Readonly<{ id: number; yearPublished: number; name: string }>;

/** Every name of a game, in all languages. */
export type BoardGameNamesRef = Readonly<{ names: readonly string[] }>;

/** One entry of the list of games that are talked about most. */
export type HotRef = Readonly<{
  id: number | null;
  rank: number;
  yearPublished: number;
  name: string;
  thumbnail: string;
}>;
