import { ComplexGameState } from '#/models/complex_game_state';
import type { GameState } from '#/models/game_state';

/** A row of a list of games by weight class: the head of a class, or a game of the class above it. */
export type GamesCategorized =
  | Readonly<{ type: 'CATEGORY'; category: ComplexGameState }>
  | Readonly<{ type: 'ITEM'; game: GameState }>;

export const GamesCategorized = {
  /** The lightest games come first. Games heavier than every class close the list, as light ones. */
  sort(games: readonly GameState[], categories: readonly ComplexGameState[]): GamesCategorized[] {
    const rows: GamesCategorized[] = [];
    let current: ComplexGameState | null = null;
    for (const game of games.toSorted((a, b) => weight(a) - weight(b))) {
      const category = ComplexGameState.bestItem(categories, weight(game));
      if (category && category !== current) rows.push({ type: 'CATEGORY', category });
      rows.push({ type: 'ITEM', game });
      current = category;
    }
    return rows;
  },
};

const weight = (game: GameState): number => game.averageweight ?? 0;
