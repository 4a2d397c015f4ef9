import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';

/** An entry of a chart's legend. */
export const Indicator = ({ color, text }: { color: string; text: string }) => (
  <Box sx={{ display: 'flex', alignItems: 'center', gap: 0.5 }}>
    <Box sx={{ width: 16, height: 16, flexShrink: 0, borderRadius: 1, bgcolor: color }} />
    <Typography variant="normal">{text}</Typography>
  </Box>
);
