import { clsx } from 'clsx';
import { useOwnColor } from '#/app/theme';
import css from '#/ui/widgets/dialog/action_button_dialog.module.css';
import { Button } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  text: string;
  /** For several buttons with the same text: it, and what each is about. */
  label?: string;
  onPressed: () => void;
  /** The theme's main colour unless given. */
  color?: string;
  selected?: boolean;
  /** The button switches something on and off, which is said to those who do not see its colour. */
  toggles?: boolean;
  /** For buttons that filter a list: an eye tells whether their part of it is shown. */
  filters?: boolean;
  small?: boolean;
  loading?: boolean;
  enabled?: boolean;
  autoFocus?: boolean;
};

/** The rounded, outlined button of dialogs, filters and cards. */
export function ActionButtonDialog({
  text,
  label,
  onPressed,
  color,
  selected = false,
  toggles = false,
  filters = false,
  small = false,
  loading = false,
  enabled = true,
  autoFocus = false,
}: Props) {
  const isToggle = toggles || filters;
  const shape = small ? css.small : isToggle ? css.toggle : css.large;
  return (
    <Button
      autoFocus={autoFocus}
      variant="outlined"
      aria-label={label}
      disabled={!enabled}
      busy={loading}
      startIcon={filters && <Icon name={selected ? 'visibility' : 'visibility_off'} size={18} />}
      aria-pressed={isToggle ? selected : undefined}
      onClick={onPressed}
      className={clsx(css.button, shape, selected && enabled && css.filled)}
      style={useOwnColor(color)}
    >
      {text}
    </Button>
  );
}
