import { createAction } from '@reduxjs/toolkit';
import type { GalleryItem } from '#/models/gallery_item';
import { sliceReducer } from '#/store/slice_reducer';

/** The pictures shown full screen, and the one to begin with. */
export type GalleryState = Readonly<{
  initialIndex: number;
  galleryItems: readonly GalleryItem[];
}>;

export const GalleryState = {
  init: (): GalleryState => ({ initialIndex: 0, galleryItems: [] }),
};

export const LoadGalleryAction = createAction<GalleryState>('LoadGalleryAction');

export const galleryStateReducer = sliceReducer(GalleryState.init, slice =>
  slice.on(LoadGalleryAction, (_, gallery) => gallery),
);
