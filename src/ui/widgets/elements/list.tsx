/*
 * Draws lists as plain HTML elements with classes from the CSS modules. `List` holds rows of
 * `ListItem`, which can wrap a `ListItemButton` or a `ListItemText` and puts its own action behind
 * them. None of them keeps state: each look follows from the props of that drawing, and a
 * `className` from the caller is added to the classes, not put in their place.
 */
import { clsx } from 'clsx';
import type { ComponentProps, ReactNode } from 'react';
import type { ResStyle } from '#/res/res_theme';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import buttons from '#/ui/widgets/elements/buttons.module.css';
import css from '#/ui/widgets/elements/elements.module.css';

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
  // `className` is taken out of the props and stands after the spread, so the caller's class joins
  // those of the list.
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
  // `!!` hands `clsx` a yes or no instead of a React node, which it would search for class names.
  const shape = [!disablePadding && css.paddedItem, !!secondaryAction && css.withAction];
  return (
    <Element className={clsx(css.item, shape, className)}>
      {children}
      {secondaryAction && <div className={css.action}>{secondaryAction}</div>}
    </Element>
  );
}

type ButtonProps = ComponentProps<typeof ButtonBase> & { selected?: boolean };

/** A row that is tapped as a whole. */
export const ListItemButton = ({ selected, className, ...props }: ButtonProps) => (
  <ButtonBase {...props} className={clsx(buttons.row, selected && buttons.selected, className)} />
);

type TextProps = {
  className?: string | undefined;
  primary: ReactNode;
  secondary?: ReactNode;
  /**
   * The value itself becomes the class name; it is not looked up in the CSS module.
   */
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
