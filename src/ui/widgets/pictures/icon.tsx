import { clsx } from 'clsx';
import { type IconName, iconGlyph } from '#/res/res_icons';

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
      style={{ fontSize: size, width: size, color }}
    >
      {ligature}
    </span>
  );
}
