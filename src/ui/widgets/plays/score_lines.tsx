import { useTheme } from '@mui/material';
import { LineChart } from '@mui/x-charts/LineChart';
import { useMemo } from 'react';
import { useTexts } from '#/app/app';
import { toBeautifulString } from '#/extensions/int';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { readable } from '#/res/res_theme';
import type { PlayerScoreLineChartProps } from '#/ui/widgets/plays/players_score_line_chart';

/** The chart alone; it is loaded when it is first shown. */
export function ScoreLines({ getLines }: PlayerScoreLineChartProps) {
  const lines = useMemo(getLines, [getLines]);
  const theme = useTheme();
  const texts = useTexts();
  const plays = lines[0]?.scores ?? [];
  const highest = Math.max(0, ...lines.map(({ scores }) => scores.at(-1) ?? 0));
  const step = Math.max(1, Math.trunc(highest / 5));
  const labels = { fontSize: theme.typography.nano.fontSize };
  return (
    <LineChart
      height={260}
      series={lines.map(({ player, scores }) => ({
        label: PlayerState.getName(texts, player),
        color: readable(theme, toColor(player.color) ?? theme.palette.primary.main),
        data: [...scores],
        curve: 'linear',
        // Many would hide their line.
        showMark: plays.length <= 30,
      }))}
      xAxis={[
        { scaleType: 'point', data: plays.map((_, play) => play + 1), tickLabelStyle: labels },
      ]}
      yAxis={[
        {
          min: 0,
          max: Math.max(1, highest),
          width: 32,
          tickInterval: Array.from(
            { length: Math.floor(highest / step) },
            (_, i) => (i + 1) * step,
          ),
          valueFormatter: (points: number) => toBeautifulString(texts, points),
          tickLabelStyle: labels,
        },
      ]}
      grid={{ horizontal: true }}
      slotProps={{
        legend: { position: { vertical: 'bottom' } },
        // What all of many have at one time would cover the page.
        tooltip: {
          trigger: lines.length > 8 ? 'item' : 'axis',
          sx: { maxWidth: '80vw', '& th, & td': { whiteSpace: 'normal' } },
        },
      }}
    />
  );
}
