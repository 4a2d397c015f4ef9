import type { TagState } from '#/models/tag_state';
import { defineSlice } from '#/store/define_slice';

/** Every tag that a game or a play carries. */
type TagsState = Readonly<{ tags: readonly TagState[] }>;

const TagsState = {
  init: (): TagsState => ({ tags: [] }),
};

const slice = defineSlice(TagsState.init);

export const LoadTagsAction = slice.set('LoadTagsAction', 'tags');

export const tagsStateReducer = slice.reducer;
