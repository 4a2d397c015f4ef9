/*
 * Draws one button for each image and reports a tap by the image's position, so the caller has to
 * look it up in the same list. The labels count from 1: the image at index 0 is announced as photo
 * 1.
 */
import { useTexts } from '#/app/app';
import type { ImageState } from '#/models/image_state';
import css from '#/ui/plays_show/photos.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { LudorinImage } from '#/ui/widgets/pictures/pictures';

type Props = { images: readonly ImageState[]; onOpenImage: (index: number) => void };

/** The photos of a play. A tap fills the screen with one. */
export function Photos({ images, onOpenImage }: Props) {
  const texts = useTexts();
  if (images.length === 0) return null;
  return (
    <div className={css.photos}>
      {images.map((image, index) => (
        <ButtonBase
          key={image.id}
          aria-label={`${texts.text('photo')} ${index + 1}`}
          onClick={() => onOpenImage(index)}
          className={css.photo}
        >
          <LudorinImage image={image} size={96} />
        </ButtonBase>
      ))}
    </div>
  );
}
