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
    // Standings ask thousands of times, so nothing is sorted.
    let lightest: ComplexGameState | null = null;
    let best: ComplexGameState | null = null;
    for (const category of categories) {
      const { maxWeight } = category;
      if (maxWeight < (lightest?.maxWeight ?? Infinity)) lightest = category;
      if (maxWeight >= averageWeight && maxWeight < (best?.maxWeight ?? Infinity)) best = category;
    }
    return best ?? lightest;
  },
};
