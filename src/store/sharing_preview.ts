/*
 * Holds shared photos in one slice. The list can be replaced whole, extended at its end, or have a
 * game attached to one photo, each time as a new array.
 */
import type { GameState } from '#/models/game_state';
import type { SharingPreviewItem } from '#/models/sharing_preview_item';
import { defineSlice } from '#/store/define_slice';

/** The photos that another application shared, until the user has said what they show. */
type SharingPreviewState = Readonly<{ items: readonly SharingPreviewItem[] }>;

const SharingPreviewState = {
  init: (): SharingPreviewState => ({ items: [] }),
};

const slice = defineSlice(SharingPreviewState.init);

export const LoadSharingPreviewFilesAction = slice.set('LoadSharingPreviewFilesAction', 'items');
export const AddImageSharingPreviewFilesAction = slice.on(
  'AddImageSharingPreviewFilesAction',
  (state, added: readonly SharingPreviewItem[]) => ({
    items: [...state.items, ...added],
  }),
);
/**
 * `index` is the position in the current list, so replacing the list in between makes it mean
 * another photo. An index outside the list changes no item.
 */
export const LoadGameOnSharingPreviewFilesAction = slice.on(
  'LoadGameOnSharingPreviewFilesAction',
  (state, { index, game }: Readonly<{ index: number; game: GameState }>) => ({
    items: state.items.map((item, at) => (at === index ? { ...item, game } : item)),
  }),
);

export const sharingPreviewStateReducer = slice.reducer;
