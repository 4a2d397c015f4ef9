import { Box } from '#/ui/widgets/elements/box';
import { glide } from '#/ui/widgets/frames/glide';

type Props = {
  percentage: number;
  size?: number;
  /** The theme's main colour unless given. */
  color?: string;
  backgroundColor?: string;
  textColor?: string;
};

const stroke = 4;

/** A ring that is filled to a percentage, with the number in it. It glides to a new one. */
export function CircleProgressBackground({
  percentage,
  size = 52,
  color = 'primary.main',
  backgroundColor = 'transparent',
  textColor = 'text.primary',
}: Props) {
  const shown = Math.max(0, Math.min(100, percentage));
  const ring = { cx: size / 2, cy: size / 2, r: (size - stroke) / 2, pathLength: 100 };
  return (
    <Box
      sx={{
        position: 'relative',
        display: 'grid',
        placeItems: 'center',
        width: size,
        height: size,
        flexShrink: 0,
        borderRadius: '50%',
        bgcolor: backgroundColor,
        color,
      }}
    >
      <Box
        component="svg"
        aria-hidden
        sx={{
          position: 'absolute',
          inset: 0,
          rotate: '-90deg',
          fill: 'none',
          stroke: 'currentColor',
        }}
        width={size}
        height={size}
        strokeWidth={stroke}
      >
        <circle {...ring} opacity={0.2} />
        <Box
          component="circle"
          {...ring}
          style={{ strokeDasharray: `${shown} 100` }}
          sx={glide('stroke-dasharray')}
        />
      </Box>
      <Box sx={{ fontSize: size / 4, color: textColor }}>{percentage}%</Box>
    </Box>
  );
}
