import type { LentState } from '#/models/lent_state';
import { defineSlice } from '#/store/define_slice';

type LentsState = Readonly<{
  lents: readonly LentState[];
  /** Until it has been read for the first time. */
  loading: boolean;
}>;

const LentsState = {
  init: (): LentsState => ({ lents: [], loading: true }),
};

const slice = defineSlice(LentsState.init);

export const LoadLentsAction = slice.set('LoadLentsAction', 'lents');
export const LoadingLentsAction = slice.set('LoadingLentsAction', 'loading');

export const lentsStateReducer = slice.reducer;
