import { clsx } from 'clsx';
import type { ComponentProps, ReactNode } from 'react';
import css from '#/ui/widgets/elements/elements.module.css';

type Props = ComponentProps<'span'> & {
  /** Stands at the upper right edge of the children. */
  mark: ReactNode;
  /** The edge is that of a circle. */
  round?: boolean;
};

/** Something with a small mark on it. */
export const Badge = ({ mark, round = false, className, children, ...props }: Props) => (
  <span {...props} className={clsx(css.badge, className)}>
    {children}
    {mark && <span className={clsx(css.mark, round && css.onCircle)}>{mark}</span>}
  </span>
);
