import { Box } from '@mui/material';
import type { ReactNode } from 'react';

/** A row with a picture or an icon, a title and what is said about it. */
export const ListItem = ({
  leading,
  title,
  padding = 8,
  children,
}: {
  leading: ReactNode;
  title: ReactNode;
  padding?: number;
  children?: ReactNode;
}) => (
  <Box sx={{ display: 'flex', alignItems: 'flex-start', gap: 1.5, p: `${padding}px` }}>
    <Box sx={{ minWidth: 40, flexShrink: 0 }}>{leading}</Box>
    <Box sx={{ display: 'grid', flex: 1, minWidth: 0 }}>
      {title}
      {children}
    </Box>
  </Box>
);
