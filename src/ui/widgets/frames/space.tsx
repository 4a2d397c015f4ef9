import { Box, Typography } from '@mui/material';
import { type ReactNode, useId } from 'react';

/** A part of the dashboard under its heading, which may have a button at its end. */
export function Space({
  title,
  action,
  children,
}: {
  title: string;
  action?: ReactNode;
  children: ReactNode;
}) {
  const id = useId();
  return (
    <Box component="section" aria-labelledby={id}>
      <Box sx={{ display: 'flex', alignItems: 'center', minHeight: 48, pl: 2, pr: 0.5 }}>
        <Typography id={id} variant="dashboardTitle" component="h2" noWrap sx={{ flex: 1, m: 0 }}>
          {title}
        </Typography>
        {action}
      </Box>
      {children}
    </Box>
  );
}

/** A row of cards in a space; what does not fit is a swipe away. */
export const Strip = ({ children }: { children: ReactNode }) => (
  <Box
    sx={{
      display: 'flex',
      gap: 1.5,
      px: 2,
      pb: 1,
      overflowX: 'auto',
      scrollbarWidth: 'thin',
      '@media (pointer: coarse)': { scrollbarWidth: 'none' },
      '& > *': { flexShrink: 0 },
    }}
  >
    {children}
  </Box>
);
