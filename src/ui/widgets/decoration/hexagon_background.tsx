import type { CSSProperties, ReactNode } from 'react';
import { contrastColor } from '#/extensions/color';
import css from '#/ui/widgets/decoration/hexagon_background.module.css';

/** A badge in the form of a hexagon. Its content is not cut at the edges. */
export const HexagonBackground = ({
  color,
  radius = 34,
  children,
}: {
  color: string;
  radius?: number;
  children: ReactNode;
}) => (
  <div
    className={css.hexagon}
    style={
      {
        '--ground': color,
        width: `min(${radius / 8}rem, ${radius * 0.78}vw)`,
        color: contrastColor(color),
      } as CSSProperties
    }
  >
    {children}
  </div>
);
