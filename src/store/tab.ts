import type { BoardgameTab } from '#/models/enumerations';
import { defineSlice } from '#/store/define_slice';

const slice = defineSlice<BoardgameTab>(() => 'DASHBOARD');

/** Opens a section of the main menu. */
export const TabAction = slice.on('TabAction', (_, tab: BoardgameTab) => tab);

export const tabStateReducer = slice.reducer;
