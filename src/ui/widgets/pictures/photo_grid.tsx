/*
 * Turns photos into gallery items for `PictureGrid`, or shows a message when there are none.
 */
import { useTexts } from '#/app/app';
import type { ImageState } from '#/models/image_state';
import { Message } from '#/ui/widgets/frames/message';
import { PictureGrid } from '#/ui/widgets/pictures/picture_grid';
import { LudorinImage } from '#/ui/widgets/pictures/pictures';

/** The photos of several plays. */
export function PhotoGrid({ images }: { images: readonly ImageState[] }) {
  const texts = useTexts();
  if (images.length === 0) {
    return <Message message={texts.text('my_images_msg')} picture="photo_library" />;
  }
  // The id makes the tag, which `PictureGrid` uses as React key, so ids must differ. With
  // `content` null, the label falls back to the photo's number.
  const toItem = (imageState: ImageState) => ({
    tag: String(imageState.id),
    image: imageState.image,
    imageState,
    content: null,
  });
  return (
    <PictureGrid pictures={images} toItem={toItem}>
      {image => <LudorinImage image={image} />}
    </PictureGrid>
  );
}
