import type { ImageState } from '#/models/image_state';

/** One picture of the full-screen gallery. */
export type GalleryItem = Readonly<{
  tag: string;
  /** A web address, a path, or the name of a file in the pictures folder. */
  image: string;
  imageState: ImageState | null;
  content: GalleryItemContent | null;
}>;

/** The author and the text of a picture of BGG. */
export type GalleryItemContent = Readonly<{
  username: string;
  caption: string;
  avatar: string | null;
  link: string;
}>;

export const GalleryItem = {
  isInternetImage: ({ image }: GalleryItem): boolean => image.startsWith('http'),
};
