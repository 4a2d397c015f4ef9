import { useTexts } from '#/app/app';
import type { ImageState } from '#/models/image_state';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { LudorinImage } from '#/ui/widgets/pictures/pictures';

type Props = { images: readonly ImageState[]; onOpenImage: (index: number) => void };

/** The photos of a play. A tap fills the screen with one. */
export function Photos({ images, onOpenImage }: Props) {
  const texts = useTexts();
  if (images.length === 0) return null;
  return (
    <Box sx={{ display: 'flex', gap: 1, px: 2, pb: 1.5, overflowX: 'auto' }}>
      {images.map((image, index) => (
        <ButtonBase
          key={image.id}
          aria-label={`${texts.text('photo')} ${index + 1}`}
          onClick={() => onOpenImage(index)}
          sx={{ borderRadius: 2 }}
        >
          <LudorinImage image={image} size={96} />
        </ButtonBase>
      ))}
    </Box>
  );
}
