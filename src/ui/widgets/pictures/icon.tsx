import { clsx } from 'clsx';
import { type IconName, iconGlyph } from '#/res/res_icons';

/** Icons grow with the letters beside them, up to `--largest-icon`. Those that are larger keep their size. */
export const iconSize = (size: number) =>
  `min(${size / 16}rem, max(${size}px, var(--largest-icon)))`;

/** An icon of the icon font. It is decoration: what it stands for is said in words beside it. */
export function Icon({
  name,
  size = 24,
  color,
}: {
  name: IconName;
  size?: number;
  color?: string | undefined;
}) {
  const { className, ligature } = iconGlyph(name);
  return (
    <span
      aria-hidden
      className={clsx('notranslate', className)}
      style={{ fontSize: iconSize(size), color }}
    >
      {ligature}
    </span>
  );
}
