import type { ReactNode } from 'react';
import css from '#/ui/widgets/decoration/rounded_container.module.css';

/**
 * The body of a page below its coloured header: the header's colour goes on behind the rounded
 * corners.
 */
export const RoundedContainer = ({
  headerColor = 'var(--primary)',
  padding = 0,
  children,
}: {
  headerColor?: string;
  padding?: number;
  children: ReactNode;
}) => (
  <div style={{ backgroundColor: headerColor }}>
    <div className={css.box} style={{ padding: `${padding}px` }}>
      {children}
    </div>
  </div>
);
