/** The plays of one game, and those that the device's owner won. */
export type InfoPlays = Readonly<{
  playsCount: number;
  playsWin: number;
}>;
