import { Button, CircularProgress, useTheme } from '@mui/material';
import { readable } from '#/res/res_theme';

type Props = {
  text: string;
  onPressed: () => void;
  /** The theme's main colour unless given. */
  color?: string;
  selected?: boolean;
  /** The button switches something on and off, which is said to those who do not see its colour. */
  toggles?: boolean;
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
  toggles = false,
  small = false,
  loading = false,
  enabled = true,
  radius = 30,
  horizontalPadding = 16,
}: Props) {
  const theme = useTheme();
  const main = color ?? theme.palette.primary.main;
  const filled = selected && enabled;
  const shade = readable(theme, main);
  return (
    <Button
      variant="outlined"
      disabled={!enabled}
      aria-busy={loading}
      aria-pressed={toggles ? selected : undefined}
      onClick={onPressed}
      sx={{
        // The finger has 48 pixels, whatever the button's own height.
        '&::after': { content: '""', position: 'absolute', inset: small ? '-9px 0' : '-6px 0' },
        height: small ? 30 : 36,
        minHeight: 0,
        minWidth: 0,
        px: `${horizontalPadding}px`,
        py: 0,
        borderRadius: `${radius}px`,
        fontSize: theme.typography.pxToRem(small ? 13 : 14),
        fontWeight: 500,
        color: filled ? 'background.default' : shade,
        borderColor: main,
        bgcolor: filled ? shade : 'transparent',
        '&:hover': { borderColor: main, bgcolor: filled ? shade : 'action.hover' },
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
