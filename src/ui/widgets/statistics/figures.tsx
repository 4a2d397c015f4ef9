import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';

type Props = { figures: readonly (readonly [label: string, value: string | number])[] };

/** A few numbers side by side, each above the word for it. */
export const Figures = ({ figures }: Props) => (
  <Box
    component="dl"
    sx={{
      display: 'flex',
      // Each number shows whole. In large letters they take two rows.
      flexWrap: 'wrap',
      rowGap: 1,
      m: 0,
      px: 1,
      pt: 2.5,
      textAlign: 'center',
    }}
  >
    {figures.map(([label, value]) => (
      <Box
        key={label}
        sx={{
          flex: '1 0 0',
          minWidth: 'max-content',
          display: 'flex',
          flexDirection: 'column-reverse',
        }}
      >
        <Typography variant="small" component="dt" noWrap sx={{ width: 0, minWidth: '100%' }}>
          {label}
        </Typography>
        <Typography variant="extrabig" component="dd" noWrap sx={{ m: 0, minWidth: '3.75rem' }}>
          {value}
        </Typography>
      </Box>
    ))}
  </Box>
);
