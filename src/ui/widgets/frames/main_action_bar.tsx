import type { IconName } from '#/res/res_icons';
import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { hiddenWhileTyping } from '#/ui/widgets/frames/animated_floating_action_button';
import { Icon } from '#/ui/widgets/pictures/icon';

export type MainAction = Readonly<{
  label: string;
  icon: IconName;
  /** It can be done again, but nothing waits for it. */
  isDone?: boolean;
  onPressed: () => void;
}>;

export const mainActionBarHeight = 'calc(72px + env(safe-area-inset-bottom))';

/** Stands below what scrolls and leaves the corner to the round button. */
export const MainActionBar = ({ action }: { action: MainAction }) => (
  <Box
    component="footer"
    sx={{
      position: 'relative',
      flexShrink: 0,
      boxSizing: 'border-box',
      height: mainActionBarHeight,
      pl: { xs: 2, sm: 11 },
      pr: 11,
      textAlign: 'center',
      bgcolor: 'background.default',
      // What scrolls fades out above it.
      '&::before': {
        content: '""',
        position: 'absolute',
        inset: '-16px 0 100%',
        pointerEvents: 'none',
        background: ({ palette }) => `linear-gradient(transparent, ${palette.background.default})`,
      },
      ...hiddenWhileTyping,
    }}
  >
    <Button
      fullWidth
      variant={action.isDone ? 'text' : 'contained'}
      startIcon={<Icon name={action.icon} />}
      onClick={action.onPressed}
      sx={{
        maxWidth: 400,
        minHeight: 56,
        borderRadius: 7,
        fontSize: 16,
        ...(action.isDone && { bgcolor: 'action.selected' }),
      }}
    >
      {action.label}
    </Button>
  </Box>
);
