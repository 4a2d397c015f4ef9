import { Box, Typography } from '@mui/material';
import { useTexts } from '#/app/app';
import { loadLater } from '#/app/load_later';
import type { PlayerState } from '#/models/player_state';

export type PlayerScoreLineChartProps = {
  /** The points that each player has after each play. */
  lines: readonly Readonly<{ player: PlayerState; scores: readonly number[] }>[];
};

/** Charts are large, and few screens have one. */
const ScoreLines = loadLater(
  () => import('#/ui/widgets/plays/score_lines').then(file => file.ScoreLines),
  { meanwhile: null },
);

/** How the standings of a league or a game night came about: a line for each player. */
export const PlayerScoreLineChart = (props: PlayerScoreLineChartProps) => (
  <Box component="figure" sx={{ mx: 2, my: 2.5 }}>
    <Typography variant="big" component="figcaption" align="center">
      {useTexts().text('history_rating')}
    </Typography>
    <Box sx={{ minHeight: 260 }}>
      <ScoreLines {...props} />
    </Box>
  </Box>
);
