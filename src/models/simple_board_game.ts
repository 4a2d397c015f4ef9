/** What a shared picture needs of a game. */
export type SimpleBoardGame = Readonly<{
  thumbnail: string;
  image: string;
  countPlays: number | null;
}>;
