import { Button, CircularProgress, useTheme } from '@mui/material';
import { contrastColor } from '#/extensions/color';
import { readable } from '#/res/res_theme';

type Props = {
  text: string;
  onPressed: () => void;
  /** The theme's main colour unless given. */
  color?: string;
  selected?: boolean;
  small?: boolean;
  loading?: boolean;
  enabled?: boolean;
  radius?: number;
  horizontalPadding?: number;
};

/** The rounded, outlined button of dialogs, filters and cards. */
export function ActionButtonDialog({
  text,
  onPressed,
  color,
  selected = false,
  small = false,
  loading = false,
  enabled = true,
  radius = 30,
  horizontalPadding = 16,
}: Props) {
  const theme = useTheme();
  const main = color ?? theme.palette.primary.main;
  const filled = selected && enabled;
  const front = filled ? contrastColor(main) : readable(theme, main);
  return (
    <Button
      variant="outlined"
      disabled={!enabled}
      aria-busy={loading}
      onClick={onPressed}
      sx={{
        // The finger has 48 pixels, whatever the button's own height.
        '&::after': { content: '""', position: 'absolute', inset: small ? '-9px 0' : '-6px 0' },
        height: small ? 30 : 36,
        minWidth: 0,
        px: `${horizontalPadding}px`,
        py: 0,
        borderRadius: `${radius}px`,
        fontSize: theme.typography.pxToRem(small ? 13 : 14),
        fontWeight: 500,
        color: front,
        borderColor: main,
        bgcolor: filled ? main : 'transparent',
        '&:hover': { borderColor: main, bgcolor: filled ? main : 'action.hover' },
      }}
    >
      {loading ? (
        <CircularProgress size={small ? 20 : 26} color="inherit" aria-label={text} />
      ) : (
        text
      )}
    </Button>
  );
}
