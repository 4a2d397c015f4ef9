import type { GameState } from '#/models/game_state';

/** What BGG lists for a person or publisher. Long lists arrive in parts, of which some may fail. */
export type CreditGames = Readonly<{ items: readonly GameState[]; isWhole: boolean }>;
