import { useTheme } from '@mui/material';
import { readable } from '#/res/res_theme';
import { Button } from '#/ui/widgets/elements/buttons';
import { Spinner } from '#/ui/widgets/frames/spinner';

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
}: Props) {
  const theme = useTheme();
  const main = color ?? theme.palette.primary.main;
  const filled = selected && enabled;
  // Buttons that only switch something stand in groups of many.
  const height = small ? 30 : toggles ? 36 : 48;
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
        '&::before': { content: '""', position: 'absolute', inset: `${(height - 48) / 2}px 0` },
        // Larger texts make it higher.
        minHeight: height,
        minWidth: 0,
        px: small ? 1.25 : toggles ? 2 : 3,
        py: 0,
        lineHeight: 1.4,
        borderRadius: '30px',
        fontSize: theme.typography.pxToRem(small ? 13 : 14),
        fontWeight: 500,
        color: filled ? 'background.default' : shade,
        borderColor: main,
        bgcolor: filled ? shade : 'transparent',
        '&:hover': { borderColor: main, bgcolor: filled ? shade : 'action.hover' },
      }}
    >
      {loading ? <Spinner size={small ? 20 : 26} color="inherit" text={text} /> : text}
    </Button>
  );
}
