import { type ReactNode, useState } from 'react';
import { useClose } from '#/app/entry';
import { flyTo } from '#/app/flight';
import { usePageTitle } from '#/app/page_title';
import { contrastColor } from '#/extensions/color';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { BackButton } from '#/ui/widgets/frames/screen';

/** The height of the bar that stays in sight. */
export const barHeight = 'calc(56px + env(safe-area-inset-top))';

/** There a page needs its height for more than a picture: `PageHeader` is 40 pixels lower. */
export const onLowScreens = '@media (max-height: 700px)';

/** It takes no room: what follows begins behind it. */
const bar = {
  position: 'sticky',
  top: 0,
  boxSizing: 'border-box',
  height: barHeight,
  mb: `calc(-1 * ${barHeight})`,
  pt: 'env(safe-area-inset-top)',
  display: 'flex',
  alignItems: 'center',
} as const;

type Props = {
  color: string;
  title: string;
  /** The buttons at the end of the bar. */
  actions?: ReactNode;
  /** In pixels, on most screens. */
  height?: number;
  /** The part of the height that stays free, for the buttons. */
  top?: number;
  children: ReactNode;
};

/**
 * The coloured top of a page. When it scrolls away, the bar behind it shows, which has the title;
 * the buttons stay above both.
 */
export function PageHeader({ color, title, actions, height = 160, top = 0, children }: Props) {
  const close = useClose();
  usePageTitle(title);
  const front = contrastColor(color);
  const [buttonsWidth, setButtonsWidth] = useState(0);
  const [watchButtons] = useState(() => (buttons: HTMLElement | null) => {
    if (!buttons) return;
    const observer = new ResizeObserver(() => setButtonsWidth(buttons.offsetWidth));
    observer.observe(buttons);
    return () => observer.disconnect();
  });
  return (
    <>
      <Box sx={{ ...bar, zIndex: 3, justifyContent: 'space-between', px: 0.5, color: front }}>
        <BackButton onPressed={close} />
        <Box ref={watchButtons} sx={{ display: 'flex' }}>
          {actions}
        </Box>
      </Box>
      <Box
        aria-hidden
        sx={{ ...bar, zIndex: 1, pl: 7, bgcolor: color }}
        style={{ paddingRight: buttonsWidth + 12 }}
      >
        <Typography variant="title" noWrap sx={{ color: front }}>
          {title}
        </Typography>
      </Box>
      <Box
        ref={flyTo}
        sx={{
          position: 'relative',
          zIndex: 2,
          display: 'grid',
          placeItems: 'center',
          alignContent: 'center',
          gap: 1,
          // A name in large letters needs more.
          minHeight: `calc(${height}px + env(safe-area-inset-top))`,
          [onLowScreens]: { minHeight: `calc(${height - 40}px + env(safe-area-inset-top))` },
          boxSizing: 'border-box',
          pt: `calc(${top}px + env(safe-area-inset-top))`,
          bgcolor: color,
          color: front,
          overflow: 'hidden',
        }}
      >
        {children}
      </Box>
    </>
  );
}
