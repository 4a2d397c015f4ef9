import type { BoardGame } from '#/models/bgg_board_game/board_game';

/** A game and its place in the ranking that it was read from, which may be one of a category. */
export type RankedGame = Readonly<{ rank: number; game: BoardGame }>;
