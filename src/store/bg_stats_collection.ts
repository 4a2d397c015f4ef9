import { sliceReducer } from '#/store/slice_reducer';

/** Reserved for the collection of another play log; nothing is kept of it. */
export type BGStatsCollectionState = Readonly<Record<string, never>>;

export const BGStatsCollectionState = {
  init: (): BGStatsCollectionState => ({}),
};

export const bgStatsStateReducer = sliceReducer(BGStatsCollectionState.init, () => {});
