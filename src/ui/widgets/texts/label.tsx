import { grey } from '@mui/material/colors';
import type { ReactNode } from 'react';
import { groundOfText } from '#/extensions/color';
import { Box } from '#/ui/widgets/elements/box';

/** A short text on a coloured ground. */
export const Label = ({
  color = grey[500],
  quiet = false,
  nano = false,
  padding = 4,
  children,
}: {
  color?: string;
  /** Hardly stands out from the page, light or dark. */
  quiet?: boolean;
  nano?: boolean;
  padding?: number;
  children: ReactNode;
}) => (
  <Box
    sx={{
      typography: nano ? 'nano' : 'small',
      ...(quiet ? { color: 'text.primary', bgcolor: 'action.selected' } : groundOfText(color)),
      borderRadius: 1,
      p: `${padding}px`,
      textAlign: 'center',
      overflow: 'hidden',
      textOverflow: 'ellipsis',
      whiteSpace: 'nowrap',
    }}
  >
    {children}
  </Box>
);
