import type { ComplexGameState } from '#/models/complex_game_state';

/**
 * The weight class of a game: the lightest one that reaches its weight. A game heavier than every
 * class counts as one of the lightest.
 */
export function bestItem(
  categories: readonly ComplexGameState[],
  averageWeight: number,
): ComplexGameState | null {
  const lightestFirst = categories.toSorted((a, b) => a.maxWeight - b.maxWeight);
  return (
    lightestFirst.find(category => category.maxWeight >= averageWeight) ?? lightestFirst[0] ?? null
  );
}
