import { Box, Typography } from '@mui/material';
import { lazy, Suspense } from 'react';
import { useTexts } from '#/app/app';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';

export type PlayerScoreLineChartProps = {
  /** The standings, most points first. */
  scores: readonly PlayerScore[];
  playCount: number;
  /** The points that a player has after a play, by the play's index. */
  scoreAt: (player: PlayerState, play: number) => number;
};

/** Charts are large, and few screens have one. */
const ScoreLines = lazy(() =>
  import('#/ui/widgets/score_lines').then(file => ({ default: file.ScoreLines })),
);

/** How the standings of a league or a game night came about: a line for each player. */
export const PlayerScoreLineChart = (props: PlayerScoreLineChartProps) => (
  <Box component="figure" sx={{ mx: 2, my: 2.5 }}>
    <Typography variant="big" component="figcaption" align="center">
      {useTexts().text('history_rating')}
    </Typography>
    <Box sx={{ minHeight: 260 }}>
      <Suspense>
        <ScoreLines {...props} />
      </Suspense>
    </Box>
  </Box>
);
