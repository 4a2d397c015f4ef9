/*
 * Keeps the plays of one dialog, which a load replaces and a clear empties.
 */
import { createAction } from '@reduxjs/toolkit';
import type { PlayState } from '#/models/play_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The plays listed on a game's page. */
export type PlaysDialogState = Readonly<{ plays: readonly PlayState[] }>;

export const PlaysDialogState = {
  init: (): PlaysDialogState => ({ plays: [] }),
};

export const LoadPlaysOnDialogAction =
  createAction<readonly PlayState[]>('LoadPlaysOnDialogAction');
export const ClearPlaysOnDialogAction = createAction('ClearPlaysOnDialogAction');

/**
 * `init` doubles as the handler for clearing: it takes no arguments, so the former state is
 * ignored and a new empty list results.
 */
export const playsOnDialogStateReducer = sliceReducer(PlaysDialogState.init, slice =>
  slice.set(LoadPlaysOnDialogAction, 'plays').on(ClearPlaysOnDialogAction, PlaysDialogState.init),
);
