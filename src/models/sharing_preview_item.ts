import type { GameState } from '#/models/game_state';

/** A photo that another application shared, and the game that it shows. */
export type SharingPreviewItem = Readonly<{
  /** Tells photos apart: several may have one name. */
  id: number;
  file: File;
  game: GameState | null;
}>;

let lastId = 0;

export const SharingPreviewItem = {
  of: (file: File): SharingPreviewItem => ({ id: ++lastId, file, game: null }),
};
