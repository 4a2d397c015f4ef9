import { GameState } from '#/models/game_state';
import type { SimpleBoardGame } from '#/models/simple_board_game';

/** The pictures of stored games, read from `folder` where they are files; others are left out. */
export const toSimpleBoardGame = (games: readonly GameState[], folder: string): SimpleBoardGame[] =>
  games.map(game => GameState.toSimpleBoardGame(game, folder)).filter(picture => picture !== null);
