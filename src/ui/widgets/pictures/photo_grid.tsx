import { useApp } from '#/app/app';
import type { ImageState } from '#/models/image_state';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Message } from '#/ui/widgets/frames/message';
import css from '#/ui/widgets/pictures/photo_grid.module.css';
import { LudorinImage } from '#/ui/widgets/pictures/pictures';

/** The photos of several plays. A tap fills the screen with one. */
export function PhotoGrid({ images }: { images: readonly ImageState[] }) {
  const { navigator, texts } = useApp();
  if (images.length === 0) {
    return <Message message={texts.text('my_images_msg')} picture="photo_library" />;
  }
  const open = (initialIndex: number) =>
    navigator.push('/gallery', {
      initialIndex,
      galleryItems: images.map((imageState, index) => ({
        tag: String(index),
        image: imageState.image,
        imageState,
        content: null,
      })),
    });
  return (
    <div className={css.photoGrid}>
      {images.map((image, index) => (
        <ButtonBase
          key={image.id}
          aria-label={`${texts.text('photo')} ${index + 1}`}
          onClick={() => open(index)}
          className={css.button}
        >
          <LudorinImage image={image} />
        </ButtonBase>
      ))}
    </div>
  );
}

export const photoGrid = {
  display: 'grid',
  gridTemplateColumns: 'repeat(auto-fill, minmax(150px, 1fr))',
  gap: 1,
  p: 2,
  '& > *': { aspectRatio: '1' },
} as const;
