/*
 * Holds the list of lents, null until the first load; each load replaces the whole list and merges
 * nothing.
 */
import type { LentState } from '#/models/lent_state';
import { defineSlice } from '#/store/define_slice';

type LentsState = Readonly<{
  lents: readonly LentState[] | null;
}>;

const LentsState = {
  init: (): LentsState => ({ lents: null }),
};

const slice = defineSlice(LentsState.init);

export const LoadLentsAction = slice.set('LoadLentsAction', 'lents');

export const lentsStateReducer = slice.reducer;
