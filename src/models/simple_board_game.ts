/** A game as shared pictures need it. */
export type SimpleBoardGame = Readonly<{
  thumbnail: string;
  image: string;
  countPlays: number | null;
}>;
