import type { ReactNode } from 'react';
import { contrastColor } from '#/extensions/color';
import { Box } from '#/ui/widgets/elements/box';
import { anyText } from '#/ui/widgets/elements/typography';

/** A badge in the form of a hexagon. Its content is not cut at the edges. */
export const HexagonBackground = ({
  color,
  radius = 34,
  children,
}: {
  color: string;
  radius?: number;
  children: ReactNode;
}) => (
  <Box
    sx={{
      position: 'relative',
      isolation: 'isolate',
      flexShrink: 0,
      display: 'grid',
      placeItems: 'center',
      alignContent: 'center',
      // It grows with the text in it, and leaves room for what stands beside it.
      width: `min(${radius / 8}rem, ${radius * 0.78}vw)`,
      aspectRatio: '1',
      color: contrastColor(color),
      [`& ${anyText}`]: { color: 'inherit' },
      '&::before': {
        content: '""',
        position: 'absolute',
        inset: 0,
        zIndex: -1,
        bgcolor: color,
        clipPath: 'polygon(100% 50%, 75% 93.3%, 25% 93.3%, 0 50%, 25% 6.7%, 75% 6.7%)',
      },
    }}
  >
    {children}
  </Box>
);
