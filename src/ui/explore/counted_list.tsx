import { type ReactNode, useRef } from 'react';
import { Box } from '#/ui/widgets/elements/box';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { ToTopLabel } from '#/ui/widgets/frames/to_top_label';

/** A list with the number of its entries above its end. A tap there leads back to the top. */
export function CountedList({ count, children }: { count: string; children: ReactNode }) {
  const list = useRef<HTMLDivElement>(null);
  return (
    <Box sx={{ flex: 1, height: '100%', minHeight: 0, display: 'flex', flexDirection: 'column' }}>
      <ScrollBox ref={list}>
        {/* The number does not cover the last row. */}
        <Box sx={{ maxWidth: 720, mx: 'auto', pt: 0.5, pb: 8 }}>{children}</Box>
      </ScrollBox>
      <ToTopLabel list={list}>{count}</ToTopLabel>
    </Box>
  );
}
