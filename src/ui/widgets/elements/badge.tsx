import type { ComponentProps, ReactNode } from 'react';
import css from '#/ui/widgets/elements/elements.module.css';
import { type Styled, useClasses } from '#/ui/widgets/elements/sx';

type Props = Omit<ComponentProps<'span'>, 'className'> &
  Styled & {
    /** Stands at the upper right edge of the children. */
    mark: ReactNode;
    /** The edge is that of a circle. */
    round?: boolean;
  };

/** Something with a small mark on it. */
export const Badge = ({ mark, round = false, sx, children, ...props }: Props) => (
  <span {...props} className={useClasses(sx, css.badge)}>
    {children}
    {mark && <span className={`${css.mark} ${round ? css.onCircle : ''}`}>{mark}</span>}
  </span>
);
