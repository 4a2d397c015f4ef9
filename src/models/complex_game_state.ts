import type { ComplexGameRepository } from '#/models/repository/complex_game_repository';
import type { Stored } from '#/models/repository/record';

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

export const ComplexGameState = {
  fromRepository: (row: Stored<ComplexGameRepository>): ComplexGameState => row,

  /**
   * The weight class of a game: the lightest one that reaches its weight. A game heavier than every
   * class counts as one of the lightest.
   */
  bestItem(
    categories: readonly ComplexGameState[],
    averageWeight: number,
  ): ComplexGameState | null {
    const lightestFirst = categories.toSorted((a, b) => a.maxWeight - b.maxWeight);
    return (
      lightestFirst.find(category => category.maxWeight >= averageWeight) ??
      lightestFirst[0] ??
      null
    );
  },
};
