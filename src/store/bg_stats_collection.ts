import { sliceReducer } from '#/store/slice_reducer';

/** Empty: statistics of the collection are computed where they are shown. */
export type BGStatsCollectionState = Readonly<Record<string, never>>;

export const BGStatsCollectionState = {
  init: (): BGStatsCollectionState => ({}),
};

export const bgStatsStateReducer = sliceReducer(BGStatsCollectionState.init, () => {});
