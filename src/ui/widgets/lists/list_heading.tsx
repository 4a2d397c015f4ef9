import type { ReactNode } from 'react';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { besideKeyboard } from '#/ui/widgets/frames/lying';

/** Says what follows in a list that has several parts. What changes the part stands at its end. */
export const ListHeading = ({ text, children }: { text: string; children?: ReactNode }) => (
  <Box
    sx={{
      display: 'flex',
      alignItems: 'center',
      minHeight: 48,
      gap: 1,
      pl: 2,
      pr: 1,
      [besideKeyboard]: { minHeight: 40 },
    }}
  >
    <Typography variant="normal" component="h3" sx={{ flex: 1, m: 0, fontWeight: 700 }}>
      {text}
    </Typography>
    {children}
  </Box>
);
