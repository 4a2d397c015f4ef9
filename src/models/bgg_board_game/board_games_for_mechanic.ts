import type { StoredGame } from '#/models/game_state';

/** A mechanic and the user's games that have it. */
export type BoardGamesForMechanic = Readonly<{ name: string; games: readonly StoredGame[] }>;
