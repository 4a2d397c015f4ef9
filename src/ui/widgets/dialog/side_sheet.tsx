import { Box, Drawer } from '@mui/material';
import { type ReactNode, useContext, useId } from 'react';
import { EntryContext, useClose } from '#/app/entry';
import { SheetHeader } from '#/ui/widgets/dialog/sheet_header';

type Props = {
  title: string;
  /** The theme's main colour unless given. */
  color?: string | undefined;
  /** What stands at the end of the bar, in the bar's own text colour. */
  action?: ReactNode;
  /** A tap beside the sheet closes it: what was chosen there is in force already. */
  closesOnTapBeside?: boolean;
  /** Fills the sheet below its bar, as a column; a long list scrolls by itself. */
  children: ReactNode;
};

/**
 * The frame of dialogs that slide in from the right: pickers with long lists, and editors that need
 * height. A tap beside it does nothing unless asked for, since it would throw away what has been
 * chosen so far.
 */
export function SideSheet({ title, color, action, closesOnTapBeside = false, children }: Props) {
  const { closing, layer } = useContext(EntryContext);
  const close = useClose();
  const titleId = useId();
  return (
    <Drawer
      anchor="right"
      open={!closing}
      onClose={(_, reason) => (closesOnTapBeside || reason === 'escapeKeyDown') && close()}
      container={layer}
      transitionDuration={{ enter: 300, exit: 200 }}
      slotProps={{
        // A drawer that is open from the start would stand there at once.
        transition: { appear: true },
        paper: {
          'aria-labelledby': titleId,
          sx: { width: 'min(100vw - 60px, 450px)', backgroundImage: 'none' },
        },
      }}
    >
      <Box sx={{ bgcolor: color ?? 'primary.main', pt: 'env(safe-area-inset-top)' }}>
        <SheetHeader id={titleId} title={title} color={color} action={action} />
      </Box>
      <Box
        sx={{
          flex: 1,
          minHeight: 0,
          display: 'flex',
          flexDirection: 'column',
          pb: 'env(safe-area-inset-bottom)',
        }}
      >
        {children}
      </Box>
    </Drawer>
  );
}
