import { Box } from '@mui/material';
import { type ReactNode, type RefObject, useRef } from 'react';
import { barHeight } from '#/ui/widgets/page_header';

/** What belongs to the selected tab, below a page's header and its `TabBar`. */
export const TabContent = ({
  ref,
  children,
}: {
  ref: RefObject<HTMLDivElement | null>;
  children: ReactNode;
}) => (
  <Box
    ref={ref}
    sx={{
      boxSizing: 'border-box',
      scrollMarginTop: `calc(${barHeight} + 50px)`,
      // Also a short one can be scrolled up to the tabs.
      minHeight: `calc(100dvh - ${barHeight} - 50px)`,
      pb: 'calc(85px + env(safe-area-inset-bottom))',
    }}
  >
    {children}
  </Box>
);

/** For a page that opens another tab: who has scrolled its header away stays below it, at the tab's start. */
export function useTabStart() {
  const content = useRef<HTMLDivElement>(null);
  const showStart = () => {
    const top = content.current;
    // The bar and the tabs are 106 pixels high.
    if (top && top.getBoundingClientRect().top < 106) top.scrollIntoView();
  };
  return [content, showStart] as const;
}
