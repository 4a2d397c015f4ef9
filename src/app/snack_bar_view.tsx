import { Slide, Snackbar, SnackbarContent } from '@mui/material';
import { useState, useSyncExternalStore } from 'react';
import { STEP_BACK, useApp } from '#/app/app';
import { isPage } from '#/app/page';
import type { SnackBar } from '#/app/snack_bars';
import { groundOfText } from '#/extensions/color';
import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Shows the messages, one after the other. */
export function SnackBarView() {
  const { snackBars } = useApp();
  const current = useSyncExternalStore(snackBars.subscribe, () => snackBars.current);
  if (!current) return null;
  return <Message key={snackBars.shown} message={current} close={() => snackBars.close(current)} />;
}

function Message({ message, close }: { message: SnackBar; close: () => void }) {
  const { text, color, icon, action, milliseconds = 4000 } = message;
  const isCovered = useIsCovered();
  const run = () => {
    close();
    action?.run();
  };
  return (
    <Snackbar
      open
      autoHideDuration={milliseconds}
      onClose={(_, reason) => reason !== 'clickaway' && close()}
      slots={{ transition: Slide }}
      // Above the bars at the bottom and beside the round button: they can be tapped meanwhile.
      sx={{
        mb: 'calc(72px + env(safe-area-inset-bottom))',
        right: { xs: 88, sm: 'auto' },
        visibility: isCovered ? 'hidden' : 'visible',
        // The unfolded round button has its labels there.
        'body:has([data-unfolded]) &': { visibility: 'hidden' },
      }}
    >
      <SnackbarContent
        sx={{ ...groundOfText(color), borderRadius: 3 }}
        message={
          <Box sx={{ display: 'flex', gap: 1, alignItems: 'flex-start' }}>
            {icon && <Icon name={icon} size={20} />}
            {text}
          </Box>
        }
        action={
          action && (
            <Button color="inherit" sx={{ fontWeight: 700 }} onClick={run}>
              {action.label}
            </Button>
          )
        }
      />
    </Snackbar>
  );
}

/** A dialog that was opened after the message needs the room for its own buttons. */
function useIsCovered(): boolean {
  const { navigator } = useApp();
  const stack = useSyncExternalStore(navigator.subscribe, () => navigator.stack);
  const [newest] = useState(stack.at(-1)?.id ?? 0);
  return stack.some(({ id, content }) => id > newest && content !== STEP_BACK && !isPage(content));
}
