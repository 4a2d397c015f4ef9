import { alpha, useTheme } from '@mui/material';
import { useTexts } from '#/app/app';
import { sum } from '#/extensions/list';
import type { InfoPlayerRangeDates } from '#/models/info_player';
import { readable } from '#/res/res_theme';
import { Indicator } from '#/ui/widgets/decoration/indicator';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { glide } from '#/ui/widgets/frames/glide';
import { getBlockLabel } from '#/ui/widgets/statistics/block_label';

type Props = {
  rangeDates: readonly InfoPlayerRangeDates[];
  /** The number that stands beside the chart. */
  total: number;
  color: string;
  /** Shows the part of the plays that was won. */
  hasWins?: boolean;
};

/** How much was played, from one part of the period to the next. */
export function PlaysChart({ rangeDates, total, color, hasWins = false }: Props) {
  const texts = useTexts();
  const strong = readable(useTheme(), color);
  const pale = alpha(strong, 0.35);
  const counts = rangeDates.map(({ infoPlayer }) => infoPlayer.playsCount);
  const highest = Math.max(1, ...counts);
  const leftOut = total - sum(counts);
  const labels = rangeDates.map(({ firstDay, lastDay }) =>
    getBlockLabel(texts, [firstDay, lastDay]),
  );
  return (
    <Box sx={{ px: 2, pt: 3 }}>
      <Box component="ol" sx={columns}>
        {rangeDates.map(({ firstDay, infoPlayer: { playsCount, playsWin } }, index) => {
          const [name, within] = labels[index] ?? [];
          const won = hasWins ? `, ${texts.withValue('win', playsWin)}` : '';
          return (
            <li
              key={firstDay}
              aria-label={`${name} ${within}: ${texts.replaceText('count_plays', '0', playsCount)}${won}`}
            >
              <Box aria-hidden sx={bars}>
                <Typography variant="small">{playsCount || ''}</Typography>
                <Box
                  style={{ height: `${(playsCount / highest) * 100}%` }}
                  sx={{ ...bar, bgcolor: hasWins ? pale : strong }}
                >
                  {hasWins && (
                    <Box
                      style={{ height: `${playsCount && (playsWin / playsCount) * 100}%` }}
                      sx={{ bgcolor: strong, ...glide('height') }}
                    />
                  )}
                </Box>
              </Box>
              <Typography aria-hidden variant="nano" component="div" align="center">
                {name}
                <br />
                {/* The month or year stands only below the first of the bars that share it. */}
                {within !== labels[index - 1]?.[1] && within}
              </Typography>
            </li>
          );
        })}
      </Box>
      {leftOut > 0 && (
        <Typography variant="small" component="p" align="center" sx={{ m: 0, mt: 1.5 }}>
          {texts.replaceText('count_plays_no_in_stats', '0', leftOut)}
        </Typography>
      )}
      {hasWins && (
        <Box sx={{ display: 'flex', justifyContent: 'center', gap: 2, mt: 1.5 }}>
          <Indicator color={pale} text={texts.text('plays')} />
          <Indicator color={strong} text={texts.text('win')} />
        </Box>
      )}
    </Box>
  );
}

const columns = {
  display: 'grid',
  gridAutoFlow: 'column',
  gridAutoColumns: 'minmax(0, 1fr)',
  gap: 0.5,
  m: 0,
  p: 0,
  listStyle: 'none',
} as const;

const bars = {
  display: 'flex',
  flexDirection: 'column',
  justifyContent: 'flex-end',
  alignItems: 'center',
  height: 180,
  mb: 0.5,
  borderBottom: 1,
  borderColor: 'divider',
} as const;

const bar = {
  display: 'flex',
  flexDirection: 'column',
  justifyContent: 'flex-end',
  width: '72%',
  maxWidth: 48,
  // The figure above it keeps its room.
  flexShrink: 1,
  borderRadius: '6px 6px 0 0',
  overflow: 'hidden',
  ...glide('height'),
} as const;
