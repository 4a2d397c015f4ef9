/*
 * Hands the scores to the line chart of MUI X, with one series per player. Plays are indexes from
 * 0 when scoreAt is asked for the points, while the x axis counts them from 1.
 */
import { useTheme } from '@mui/material';
import { LineChart } from '@mui/x-charts/LineChart';
import { useTexts } from '#/app/app';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import type { PlayerScoreLineChartProps } from '#/ui/widgets/players_score_line_chart';

/** The chart alone; it is loaded when it is first shown. */
export function ScoreLines({ scores, playCount, scoreAt }: PlayerScoreLineChartProps) {
  const theme = useTheme();
  const texts = useTexts();
  const plays = Array.from({ length: playCount }, (_, play) => play);
  // The first entry sets the top of the y axis, so scores must arrive with the highest first.
  // Without entries it is 0, which leaves no ticks, and the axis then ends at 1.
  const highest = scores[0]?.score ?? 0;
  // A highest score of 23 gives a step of 4 and ticks from 4 to 20.
  const step = Math.max(1, Math.trunc(highest / 5));
  const labels = { fontSize: theme.typography.nano.fontSize };
  return (
    <LineChart
      height={260}
      series={scores.map(({ player }) => ({
        label: PlayerState.getName(texts, player),
        color: toColor(player.color) ?? theme.palette.primary.main,
        data: plays.map(play => scoreAt(player, play)),
        curve: 'linear',
        showMark: true,
      }))}
      xAxis={[{ scaleType: 'point', data: plays.map(play => play + 1), tickLabelStyle: labels }]}
      yAxis={[
        {
          min: 0,
          max: Math.max(1, highest),
          width: 32,
          tickInterval: Array.from(
            { length: Math.floor(highest / step) },
            (_, i) => (i + 1) * step,
          ),
          tickLabelStyle: labels,
        },
      ]}
      grid={{ horizontal: true }}
      slotProps={{ legend: { position: { vertical: 'bottom' } } }}
    />
  );
}
