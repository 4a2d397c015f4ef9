import type { ComponentProps, KeyboardEvent, ReactNode } from 'react';
import type { ResStyle } from '#/res/res_theme';
import buttons from '#/ui/widgets/elements/buttons.module.css';
import css from '#/ui/widgets/elements/elements.module.css';
import { showRipple } from '#/ui/widgets/elements/ripple';
import { type Styled, useClasses } from '#/ui/widgets/elements/sx';

type ListProps = Omit<ComponentProps<'ul'>, 'ref' | 'className'> &
  Styled & { component?: 'ul' | 'ol'; disablePadding?: boolean };

export function List({ component: Element = 'ul', disablePadding, sx, ...props }: ListProps) {
  return (
    <Element {...props} className={useClasses(sx, css.list, !disablePadding && css.paddedList)} />
  );
}

type ItemProps = Styled & {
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
  sx,
  children,
}: ItemProps) {
  const shape = [!disablePadding && css.paddedItem, !!secondaryAction && css.withAction];
  return (
    <Element className={useClasses(sx, css.item, ...shape)}>
      {children}
      {secondaryAction && <div className={css.action}>{secondaryAction}</div>}
    </Element>
  );
}

type ButtonProps = Omit<ComponentProps<'div'>, 'className'> &
  Styled & { selected?: boolean; disabled?: boolean };

/** A row that is tapped as a whole. A `<button>` would not take the width and the font of its list. */
export function ListItemButton({ selected, disabled, onClick, sx, ...props }: ButtonProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: see above
    <div
      role="button"
      tabIndex={disabled ? -1 : 0}
      aria-disabled={disabled || undefined}
      {...props}
      onClick={disabled ? undefined : onClick}
      onPointerDownCapture={showRipple}
      onKeyDown={pressKey}
      onKeyUp={pressKey}
      className={useClasses(sx, buttons.base, buttons.row, selected && buttons.selected)}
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

type TextProps = Styled & {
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
  sx,
}: TextProps) {
  return (
    <div className={useClasses(sx, css.texts, !!secondary && css.twoTexts)}>
      <div className={primaryStyle}>{primary}</div>
      {secondary && <div className={secondaryStyle}>{secondary}</div>}
    </div>
  );
}
