import type { ComponentProps } from 'react';
import css from '#/ui/widgets/elements/elements.module.css';

/** One below the other, with `spacing` times 8 pixels between them. */
export const Stack = ({
  spacing,
  ...props
}: Omit<ComponentProps<'div'>, 'className' | 'style'> & { spacing: number }) => (
  <div {...props} className={css.stack} style={{ gap: spacing * 8 }} />
);

/** A thin line between two things. */
export const Divider = ({ vertical = false }: { vertical?: boolean }) => (
  <hr aria-hidden className={vertical ? css.verticalDivider : css.divider} />
);
