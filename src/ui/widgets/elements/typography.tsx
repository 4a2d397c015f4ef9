import type { ElementType } from 'react';
import type { ResStyle } from '#/res/res_theme';
import type { BoxProps, Tag } from '#/ui/widgets/elements/box';
import css from '#/ui/widgets/elements/elements.module.css';
import { useClasses } from '#/ui/widgets/elements/sx';

type Props<T extends Tag> = BoxProps<T> & {
  variant: ResStyle;
  /** It is given with `sx`. */
  color?: never;
  align?: 'left' | 'center' | 'right' | undefined;
  /** What does not fit into one line is cut off. */
  noWrap?: boolean;
};

/** For a style that reaches all texts in something. */
export const anyText = `.${css.text}`;

/** A text in one of the styles of the theme. */
export function Typography<T extends Tag = 'span'>({
  component,
  variant,
  align,
  noWrap = false,
  sx,
  className,
  ...props
}: Props<T>) {
  const Element = (component ?? 'span') as ElementType;
  const shape = [align && css[align], noWrap && css.noWrap];
  return <Element {...props} className={useClasses(sx, css.text, variant, ...shape, className)} />;
}
