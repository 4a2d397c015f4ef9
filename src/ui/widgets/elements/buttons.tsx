import { clsx } from 'clsx';
import type { ComponentProps, ReactNode } from 'react';
import css from '#/ui/widgets/elements/buttons.module.css';
import { showRipple } from '#/ui/widgets/elements/ripple';

type Props = Omit<ComponentProps<'button'>, 'color'>;

function useButton({ className, ...props }: Props, ...looks: (string | false | undefined)[]) {
  return {
    type: 'button',
    ...props,
    onPointerDownCapture: showRipple,
    className: clsx(css.base, looks, className),
  } as const;
}

/** It has no look of its own, but shows when it is pressed or has the focus. */
export const ButtonBase = (props: Props) => <button {...useButton(props)} />;

/** Grey, unless it has the colour of the text around it. */
export const IconButton = ({ color, ...props }: Props & { color?: 'inherit' }) => (
  <button {...useButton(props, css.icon, color && css.inherit)} />
);

/** The round one that floats above a page. */
export const RoundButton = (props: Props) => <button {...useButton(props, css.round)} />;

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
  return (
    <button {...useButton(props, css.labeled, ...looks)}>
      {startIcon && <span className={css.startIcon}>{startIcon}</span>}
      {children}
      {endIcon && <span className={css.endIcon}>{endIcon}</span>}
    </button>
  );
}
