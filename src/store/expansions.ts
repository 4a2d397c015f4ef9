import type { GameState } from '#/models/game_state';

/** The expansions of a play, known by their BGG ids. */
export const addExpansion = (expansions: readonly GameState[], added: GameState) =>
  expansions.some(({ bggId }) => bggId === added.bggId) ? expansions : [...expansions, added];

export const removeExpansion = (expansions: readonly GameState[], removed: GameState) =>
  expansions.filter(({ bggId }) => bggId !== removed.bggId);
