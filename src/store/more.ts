import { defineSlice } from '#/store/define_slice';

/** The last section of the main menu. */
type MoreState = Readonly<{
  /** Null until they have been counted. */
  countPlays: number | null;
}>;

const MoreState = {
  init: (): MoreState => ({ countPlays: null }),
};

const slice = defineSlice(MoreState.init);

export const LoadCountPlaysMoreAction = slice.set('LoadCountPlaysMoreAction', 'countPlays');

export const moreStateReducer = slice.reducer;
