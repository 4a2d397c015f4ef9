import type { HotRef } from '#/models/bgg_board_game/board_game_ref';

/** One game of BGG's hot list, kept as BGG answers it. */
export type HotnessState = HotRef;

export const HotnessState = {
  fromHotRef: (hot: HotRef): HotnessState => hot,
};
