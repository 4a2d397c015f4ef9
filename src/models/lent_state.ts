import type { StoredGame } from '#/models/game_state';

/** A game that is with somebody else. */
export type LentState = Readonly<{
  id: number;
  game: StoredGame;
  /** The name of the borrower. */
  name: string;
  date: string | null;
}>;
