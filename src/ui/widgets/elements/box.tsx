import type { ComponentProps, ElementType, JSX } from 'react';
import css from '#/ui/widgets/elements/elements.module.css';
import { type Styled, useClasses } from '#/ui/widgets/elements/sx';

export type Tag = keyof JSX.IntrinsicElements;

export type BoxProps<T extends Tag> = ComponentProps<T> & Styled & { component?: T };

/** A plain element with a style. */
export function Box<T extends Tag = 'div'>({ component, sx, className, ...props }: BoxProps<T>) {
  const Element = (component ?? 'div') as ElementType;
  return <Element {...props} className={useClasses(sx, className)} />;
}

/** One below the other, with `spacing` times 8 pixels between them. */
export const Stack = ({
  spacing,
  ...props
}: Omit<ComponentProps<'div'>, 'className'> & { spacing: number }) => (
  <Box
    {...props}
    className={css.stack}
    sx={{ '&& > *': { m: 0 }, '&& > * + *': { mt: spacing } }}
  />
);

/** A thin line between two things. */
export const Divider = ({ vertical = false }: { vertical?: boolean }) => (
  <hr aria-hidden className={vertical ? css.verticalDivider : css.divider} />
);
