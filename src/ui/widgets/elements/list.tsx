import { clsx } from 'clsx';
import type { ComponentProps, KeyboardEvent, ReactNode } from 'react';
import type { ResStyle } from '#/res/res_theme';
import buttons from '#/ui/widgets/elements/buttons.module.css';
import css from '#/ui/widgets/elements/elements.module.css';
import { showRipple } from '#/ui/widgets/elements/ripple';

type ListProps = Omit<ComponentProps<'ul'>, 'ref'> & {
  component?: 'ul' | 'ol';
  disablePadding?: boolean;
};

export function List({
  component: Element = 'ul',
  disablePadding,
  className,
  ...props
}: ListProps) {
  return (
    <Element {...props} className={clsx(css.list, !disablePadding && css.paddedList, className)} />
  );
}

type ItemProps = {
  className?: string | undefined;
  component?: 'li' | 'div';
  disablePadding?: boolean;
  /** A button of its own at the end of the row. */
  secondaryAction?: ReactNode;
  children: ReactNode;
};

export function ListItem({
  component: Element = 'li',
  disablePadding = false,
  secondaryAction,
  className,
  children,
}: ItemProps) {
  const shape = [!disablePadding && css.paddedItem, !!secondaryAction && css.withAction];
  return (
    <Element className={clsx(css.item, shape, className)}>
      {children}
      {secondaryAction && <div className={css.action}>{secondaryAction}</div>}
    </Element>
  );
}

type ButtonProps = ComponentProps<'div'> & { selected?: boolean; disabled?: boolean };

/** A row that is tapped as a whole. A `<button>` would not take the width and the font of its list. */
export function ListItemButton({ selected, disabled, onClick, className, ...props }: ButtonProps) {
  return (
    <div
      role="button"
      tabIndex={disabled ? -1 : 0}
      aria-disabled={disabled || undefined}
      {...props}
      onClick={disabled ? undefined : onClick}
      onPointerDownCapture={showRipple}
      onKeyDown={pressKey}
      onKeyUp={pressKey}
      className={clsx(buttons.base, buttons.row, selected && buttons.selected, className)}
    />
  );
}

/** As with a button: Enter works when it goes down, the space bar when it comes up, and scrolls nothing. */
function pressKey(event: KeyboardEvent<HTMLElement>): void {
  const { key, type, target, currentTarget } = event;
  if (target !== currentTarget || (key !== 'Enter' && key !== ' ')) return;
  event.preventDefault();
  if (type === (key === 'Enter' ? 'keydown' : 'keyup')) currentTarget.click();
}

type TextProps = {
  className?: string | undefined;
  primary: ReactNode;
  secondary?: ReactNode;
  primaryStyle?: ResStyle;
  secondaryStyle?: ResStyle;
};

/** The title of a row, and the line below it. */
export function ListItemText({
  primary,
  secondary,
  primaryStyle = 'headline5',
  secondaryStyle = 'normal',
  className,
}: TextProps) {
  return (
    <div className={clsx(css.texts, !!secondary && css.twoTexts, className)}>
      <div className={primaryStyle}>{primary}</div>
      {secondary && <div className={secondaryStyle}>{secondary}</div>}
    </div>
  );
}
