import type { CSSProperties, ReactNode } from 'react';
import { groundOfText } from '#/extensions/color';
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
}) => {
  const { backgroundColor, color: front } = groundOfText(color);
  return (
    <div
      className={css.hexagon}
      style={
        {
          '--ground': backgroundColor,
          width: `min(${radius / 8}rem, ${radius * 0.78}vw)`,
          color: front,
        } as CSSProperties
      }
    >
      {children}
    </div>
  );
};
