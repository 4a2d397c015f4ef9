import { Box } from '#/ui/widgets/elements/box';
import { glide } from '#/ui/widgets/frames/glide';

type Props = {
  /** Above 100 the bar is full. */
  percentage: number;
  height?: number;
  /** The theme's main colour unless given. */
  color?: string;
  backgroundColor?: string;
  /** What is measured, for screen readers. Leave it out where the text beside the bar says it all. */
  label?: string;
};

/** A bar that is filled to a percentage and glides to a new one. */
export function BarProgressBackground({
  percentage,
  height = 10,
  color = 'primary.main',
  backgroundColor = 'action.selected',
  label,
}: Props) {
  const shown = Math.min(100, Math.trunc(percentage));
  return (
    <Box
      {...(label
        ? { role: 'progressbar', 'aria-label': label, 'aria-valuenow': shown }
        : { 'aria-hidden': true })}
      sx={{ height, borderRadius: 2, bgcolor: backgroundColor, overflow: 'hidden' }}
    >
      <Box
        style={{ width: `${shown}%` }}
        sx={{ height: '100%', borderRadius: 2, bgcolor: color, ...glide('width') }}
      />
    </Box>
  );
}
