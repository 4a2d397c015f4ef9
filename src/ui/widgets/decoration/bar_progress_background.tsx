import css from '#/ui/widgets/decoration/bar_progress_background.module.css';

type Props = {
  /** Above 100 the bar is full. */
  percentage: number;
  height?: number;
  /** The theme's main colour unless given. */
  color?: string;
  backgroundColor?: string;
  /** A name for screen readers. Leave it out if the text beside the bar says the same. */
  label?: string;
};

/** A bar that is filled to a percentage and glides to a new one. */
export function BarProgressBackground({
  percentage,
  height = 10,
  color = 'var(--primary)',
  backgroundColor = 'var(--chosen)',
  label,
}: Props) {
  const shown = Math.min(100, Math.trunc(percentage));
  return (
    <div
      {...(label
        ? { role: 'progressbar', 'aria-label': label, 'aria-valuenow': shown }
        : { 'aria-hidden': true })}
      className={css.bar}
      style={{ height, backgroundColor }}
    >
      <div style={{ width: `${shown}%`, backgroundColor: color }} />
    </div>
  );
}
