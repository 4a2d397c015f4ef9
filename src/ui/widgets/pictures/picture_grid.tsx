/*
 * Lays out pictures as buttons in equal columns, and a tap opens the gallery at that picture.
 * Callers decide how a picture is drawn and which `GalleryItem` stands for it.
 */
import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import type { GalleryItem } from '#/models/gallery_item';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { useColumns } from '#/ui/widgets/lists/use_columns';
import css from '#/ui/widgets/pictures/picture_grid.module.css';

type Props<Picture> = {
  pictures: readonly Picture[];
  /** The picture as the gallery shows it. */
  toItem: (picture: Picture, index: number) => GalleryItem;
  children: (picture: Picture) => ReactNode;
};

/** Pictures side by side. A tap fills the screen with one. */
export function PictureGrid<Picture>({ pictures, toItem, children }: Props<Picture>) {
  const { navigator, texts } = useApp();
  const columns = useColumns(4, 6, 8);
  // The gallery gets all items and not just the tapped one. Their order must match `pictures`, as
  // `index` is used for both.
  const galleryItems = pictures.map(toItem);
  return (
    <div className={css.grid} style={{ gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}>
      {pictures.map((picture, index) => {
        const item = galleryItems[index];
        // Without a caption, or with an empty one, the label is the word for photo and the
        // position counted from 1: index 2 gives 3.
        return (
          <ButtonBase
            key={item?.tag}
            aria-label={item?.content?.caption || `${texts.text('photo')} ${index + 1}`}
            onClick={() => navigator.push('/gallery', { initialIndex: index, galleryItems })}
          >
            {children(picture)}
          </ButtonBase>
        );
      })}
    </div>
  );
}
