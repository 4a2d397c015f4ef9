import { clsx } from 'clsx';
import type { ComponentProps, ElementType, JSX } from 'react';
import type { ResStyle } from '#/res/res_theme';
import css from '#/ui/widgets/elements/elements.module.css';

type Tag = keyof JSX.IntrinsicElements;

type Props<T extends Tag> = Omit<ComponentProps<T>, 'color'> & {
  component?: T;
  variant: ResStyle;
  align?: 'left' | 'center' | 'right' | undefined;
  /** Cuts off text that does not fit into one line. */
  noWrap?: boolean;
};

/** A text in one of the styles of the theme. */
export function Typography<T extends Tag = 'span'>({
  component,
  variant,
  align,
  noWrap = false,
  className,
  ...props
}: Props<T>) {
  const Element = (component ?? 'span') as ElementType;
  const shape = [align && css[align], noWrap && 'oneLine'];
  return <Element {...props} className={clsx(css.text, variant, shape, className)} />;
}
