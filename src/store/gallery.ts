import type { GalleryItem } from '#/models/gallery_item';
import { defineSlice } from '#/store/define_slice';

/** The pictures shown full screen, and the one to begin with. */
type GalleryState = Readonly<{
  initialIndex: number;
  galleryItems: readonly GalleryItem[];
}>;

const GalleryState = {
  init: (): GalleryState => ({ initialIndex: 0, galleryItems: [] }),
};

const slice = defineSlice(GalleryState.init);

export const LoadGalleryAction = slice.on(
  'LoadGalleryAction',
  (_, gallery: GalleryState) => gallery,
);

export const galleryStateReducer = slice.reducer;
