/*
 * Holds the game nights and two marks that choose which of them the list shows. Loading the list
 * keeps the marks, and changing a mark leaves the loaded list as it is.
 */
import type { MettingState } from '#/models/metting_state';
import { defineSlice } from '#/store/define_slice';

type MettingsState = Readonly<{
  /** By name, the unfinished ones first. */
  mettings: readonly MettingState[] | null;
  /** Which game nights the list shows. Saved. */
  pending: boolean;
  completed: boolean;
}>;

const MettingsState = {
  init: (): MettingsState => ({ mettings: null, pending: true, completed: true }),
};

const slice = defineSlice(MettingsState.init);

export const LoadMettingsAction = slice.set('LoadMettingsAction', 'mettings');
/**
 * Carries a boolean for the mark, not a list of game nights.
 */
export const LoadPendingMettingsAction = slice.set('LoadPendingMettingsAction', 'pending');
export const LoadCompletedMettingsAction = slice.set('LoadCompletedMettingsAction', 'completed');

export const mettingsStateReducer = slice.reducer;
