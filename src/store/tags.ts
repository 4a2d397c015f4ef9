import { createAction } from '@reduxjs/toolkit';
import type { TagState } from '#/models/tag_state';
import { sliceReducer } from '#/store/slice_reducer';

/** Every tag that a game or a play carries. */
export type TagsState = Readonly<{ tags: readonly TagState[] }>;

export const TagsState = {
  init: (): TagsState => ({ tags: [] }),
};

export const LoadTagsAction = createAction<readonly TagState[]>('LoadTagsAction');

export const tagsStateReducer = sliceReducer(TagsState.init, slice =>
  slice.set(LoadTagsAction, 'tags'),
);
