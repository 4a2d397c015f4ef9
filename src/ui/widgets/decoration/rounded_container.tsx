import type { ReactNode } from 'react';
import { Box } from '#/ui/widgets/elements/box';

/**
 * The body of a page below its coloured header: the header's colour goes on behind the rounded
 * corners.
 */
export const RoundedContainer = ({
  headerColor = 'primary.main',
  padding = 0,
  children,
}: {
  headerColor?: string;
  padding?: number;
  children: ReactNode;
}) => (
  <Box sx={{ bgcolor: headerColor }}>
    <Box
      sx={{
        bgcolor: 'background.default',
        borderRadius: '24px 24px 0 0',
        // Unlike "hidden", it lets a bar of tabs inside stay in sight.
        overflow: 'clip',
        p: `${padding}px`,
      }}
    >
      {children}
    </Box>
  </Box>
);
