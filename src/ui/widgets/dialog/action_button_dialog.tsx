import { clsx } from 'clsx';
import { useOwnColor } from '#/app/theme';
import css from '#/ui/widgets/dialog/action_button_dialog.module.css';
import { Button } from '#/ui/widgets/elements/buttons';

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
  autoFocus?: boolean;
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
  autoFocus = false,
}: Props) {
  const shape = small ? css.small : toggles ? css.toggle : css.large;
  return (
    <Button
      autoFocus={autoFocus}
      variant="outlined"
      disabled={!enabled}
      busy={loading}
      aria-pressed={toggles ? selected : undefined}
      onClick={onPressed}
      className={clsx(css.button, shape, selected && enabled && css.filled)}
      style={useOwnColor(color)}
    >
      {text}
    </Button>
  );
}
