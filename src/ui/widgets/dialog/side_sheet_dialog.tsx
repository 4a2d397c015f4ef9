import { Box, Drawer } from '@mui/material';
import { type ReactNode, useContext, useId } from 'react';
import { EntryContext, useClose } from '#/app/entry';
import { SheetHeader } from '#/ui/widgets/dialog/sheet_header';

type Props = {
  title: string;
  color?: string | undefined;
  action?: ReactNode;
  /** Fills the sheet below its bar; a long list scrolls by itself. */
  children: ReactNode;
};

/**
 * The frame of dialogs that slide in from the right: pickers with long lists, and editors that need
 * height. A tap beside it does nothing, since it would throw away what has been chosen so far.
 */
export function SideSheetDialog({ title, color, action, children }: Props) {
  const { closing, layer } = useContext(EntryContext);
  const close = useClose();
  const titleId = useId();
  return (
    <Drawer
      anchor="right"
      open={!closing}
      onClose={(_, reason) => reason === 'escapeKeyDown' && close()}
      container={layer}
      transitionDuration={200}
      slotProps={{
        paper: {
          role: 'dialog',
          'aria-modal': true,
          'aria-labelledby': titleId,
          sx: { width: 'min(100vw - 60px, 450px)', backgroundImage: 'none' },
        },
      }}
    >
      <Box sx={{ bgcolor: color ?? 'primary.main', pt: 'env(safe-area-inset-top)' }}>
        <SheetHeader id={titleId} title={title} color={color} action={action} />
      </Box>
      <Box sx={{ flex: 1, minHeight: 0, display: 'flex', flexDirection: 'column' }}>{children}</Box>
    </Drawer>
  );
}
