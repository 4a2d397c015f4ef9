import { toColor } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import { grey } from '#/res/hues';
import type { Theme } from '#/res/res_theme';

/** The colour of the game's cover. Without one it is a grey that does not glare in the dark. */
export const getGameColor = (game: GameState, { dark }: Theme): string =>
  toColor(game.dominantColor) ?? (dark ? grey[800] : grey[300]);
