import type { GameState } from '#/models/game_state';

/** A photo that another application shared, and the game that it shows. */
export type SharingPreviewItem = Readonly<{
  path: string;
  game: GameState | null;
}>;
