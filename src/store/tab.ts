import { createAction } from '@reduxjs/toolkit';
import type { BoardgameTab } from '#/models/enumerations';
import { sliceReducer } from '#/store/slice_reducer';

/** Opens a section of the main menu. */
export const TabAction = createAction<BoardgameTab>('TabAction');

export const tabStateReducer = sliceReducer<BoardgameTab>(
  () => 'DASHBOARD',
  slice => slice.on(TabAction, (_, tab) => tab),
);
