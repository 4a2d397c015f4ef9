import css from '#/ui/widgets/decoration/circle_progress_background.module.css';

type Props = {
  percentage: number;
  size?: number;
  /**
   * Of the ring; the theme's main colour unless given. With "inherit", on a coloured ground, the number has
   * it, too.
   */
  color?: string;
  backgroundColor?: string;
};

const stroke = 4;

/** A ring that is filled to a percentage, with the number in it. It glides to a new one. */
export function CircleProgressBackground({
  percentage,
  size = 52,
  color = 'var(--primary)',
  backgroundColor = 'transparent',
}: Props) {
  const shown = Math.max(0, Math.min(100, percentage));
  const ring = { cx: size / 2, cy: size / 2, r: (size - stroke) / 2, pathLength: 100 };
  return (
    <div className={css.circle} style={{ width: size, height: size, backgroundColor, color }}>
      <svg aria-hidden className={css.ring} width={size} height={size} strokeWidth={stroke}>
        <circle {...ring} opacity={0.2} />
        <circle {...ring} style={{ strokeDasharray: `${shown} 100` }} />
      </svg>
      <div style={{ fontSize: size / 4, color: color === 'inherit' ? color : 'var(--text)' }}>
        {percentage}%
      </div>
    </div>
  );
}
