import type { GameState } from '#/models/game_state';

/** A photo that another application shared, and the game that it shows. */
export type SharingPreviewItem = Readonly<{
  file: File;
  /** An address for an `<img>`. It is valid as long as the application stays open. */
  path: string;
  game: GameState | null;
}>;

export const SharingPreviewItem = {
  of: (file: File): SharingPreviewItem => ({ file, path: URL.createObjectURL(file), game: null }),
};
