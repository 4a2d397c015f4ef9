import { Box, Drawer } from '@mui/material';
import { type PointerEvent, type ReactNode, useContext, useId, useRef, useState } from 'react';
import { EntryContext, useClose } from '#/app/entry';
import { SheetHeader } from '#/ui/widgets/dialog/sheet_header';

/** How far the bar has to be pulled down to close the sheet, in pixels. */
const closingPull = 70;

/** The frame of dialogs that the thumb works on: they rise from the bottom and are as high as needed. */
export function BottomSheetDialog({ title, children }: { title: string; children: ReactNode }) {
  const { closing, layer } = useContext(EntryContext);
  const close = useClose();
  const titleId = useId();
  const { pull, pullHandlers } = usePull(() => close());
  return (
    <Drawer
      anchor="bottom"
      open={!closing}
      onClose={() => close()}
      container={layer}
      transitionDuration={200}
      slotProps={{
        // A drawer that is open from the start would stand there at once.
        transition: { appear: true },
        paper: {
          'aria-labelledby': titleId,
          style: { translate: `0 ${pull}px` },
          sx: {
            width: 'min(100vw, 450px)',
            mx: 'auto',
            backgroundImage: 'none',
            borderRadius: '16px 16px 0 0',
          },
        },
      }}
    >
      <Box {...pullHandlers} sx={{ touchAction: 'none' }}>
        <SheetHeader id={titleId} title={title} />
      </Box>
      <Box sx={{ overflow: 'auto', pb: 'env(safe-area-inset-bottom)' }}>{children}</Box>
    </Drawer>
  );
}

/** Only the bar can be pulled: a quick tap on a key may well slide down a little. */
function usePull(close: () => void) {
  const [pull, setPull] = useState(0);
  const start = useRef<number | null>(null);
  const distance = (event: PointerEvent) =>
    start.current === null ? 0 : Math.max(0, event.clientY - start.current);
  const end = (event: PointerEvent) => {
    if (distance(event) > closingPull) close();
    else setPull(0);
    start.current = null;
  };
  const pullHandlers = {
    onPointerDown: (event: PointerEvent) => {
      start.current = event.clientY;
    },
    onPointerMove: (event: PointerEvent) => setPull(distance(event)),
    onPointerUp: end,
    onPointerCancel: end,
  };
  return { pull, pullHandlers };
}
