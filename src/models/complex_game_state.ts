/** A weight class: what the places in a play of such a game are worth in meetings and leagues. */
export type ComplexGameState = Readonly<{
  id: number;
  /** Embeds keys of texts, as in "%%light%%". */
  name: string;
  maxWeight: number;
  pointsFirst: number;
  pointsSecond: number;
  pointsThird: number;
}>;
