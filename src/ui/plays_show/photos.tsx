import { Box } from '@mui/material';
import type { ImageState } from '#/models/image_state';
import { LudorinImage } from '#/ui/widgets/pictures';

/** The photos of a play. */
export const Photos = ({ images }: { images: readonly ImageState[] }) =>
  images.length > 0 && (
    <Box sx={{ display: 'flex', gap: 1, px: 2, pb: 1.5, overflowX: 'auto' }}>
      {images.map(image => (
        <LudorinImage key={image.id} image={image} size={96} />
      ))}
    </Box>
  );
