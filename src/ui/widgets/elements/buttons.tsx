import { clsx } from 'clsx';
import type { ComponentProps, ReactNode } from 'react';
import css from '#/ui/widgets/elements/buttons.module.css';
import { showRipple } from '#/ui/widgets/elements/ripple';
import spinner from '#/ui/widgets/frames/spinner.module.css';

type Props = Omit<ComponentProps<'button'>, 'color'> & {
  /** The action is still running. The button keeps its place and the focus, and cannot be pressed again. */
  busy?: boolean;
};

type Look = string | false | undefined;

const draw = (
  { busy = false, onClick, className, children, ...props }: Props,
  ...looks: Look[]
) => (
  <button
    type="button"
    aria-busy={busy || undefined}
    {...props}
    onClick={busy ? undefined : onClick}
    onPointerDownCapture={showRipple}
    className={clsx(css.base, looks, busy && css.busy, className)}
  >
    {children}
    {busy && <span aria-hidden className={clsx(spinner.spinner, css.mark)} />}
  </button>
);

/** It has no look of its own, but shows when it is pressed or has the focus. */
export const ButtonBase = (props: Props) => draw(props);

/** Grey, unless it has the colour of the text around it. */
export const IconButton = ({ color, ...props }: Props & { color?: 'inherit' }) =>
  draw(props, css.icon, color && css.inherit);

/** The round one that floats above a page. */
export const RoundButton = (props: Props) => draw(props, css.round);

type ButtonProps = Props & {
  variant?: 'text' | 'outlined' | 'contained';
  /** The page's own unless given. */
  color?: 'inherit';
  size?: 'large';
  fullWidth?: boolean;
  startIcon?: ReactNode;
  endIcon?: ReactNode;
};

/** A button with a text. */
export function Button({
  variant = 'text',
  color,
  size,
  fullWidth,
  startIcon,
  endIcon,
  children,
  ...props
}: ButtonProps) {
  const looks = [css[variant], color && css.inherit, size && css.large, fullWidth && css.fullWidth];
  const content = (
    <>
      {startIcon && <span className={css.startIcon}>{startIcon}</span>}
      {children}
      {endIcon && <span className={css.endIcon}>{endIcon}</span>}
    </>
  );
  return draw({ ...props, children: content }, css.labeled, ...looks);
}
