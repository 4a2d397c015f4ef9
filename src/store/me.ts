import { createAction } from '@reduxjs/toolkit';
import type { PlayerState } from '#/models/player_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The player who owns this device; null while no player of the log is marked so. */
export const MeAction = createAction<PlayerState | null>('MeAction');

export const meStateReducer = sliceReducer<PlayerState | null>(
  () => null,
  slice => slice.on(MeAction, (_, player) => player),
);
