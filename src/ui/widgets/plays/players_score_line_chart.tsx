import { useEffect, useState } from 'react';
import { useTexts } from '#/app/app';
import type { PlayerState } from '#/models/player_state';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/plays/players_score_line_chart.module.css';
import { ScoreLines } from '#/ui/widgets/plays/score_lines';

export type PlayerScoreLineChartProps = {
  /** The points that each player has after each play, reckoned once the chart is about to show. */
  getLines: () => readonly Readonly<{ player: PlayerState; scores: readonly number[] }>[];
};

/** How the standings of a league or a game night came about: a line for each player. */
export function PlayerScoreLineChart(props: PlayerScoreLineChartProps) {
  const [place, setPlace] = useState<HTMLElement | null>(null);
  const [isNear, setIsNear] = useState(false);
  // It takes longer to draw than the rest of its page, at whose end it stands.
  useEffect(() => {
    if (!place) return;
    const observer = new IntersectionObserver(
      entries => entries.some(({ isIntersecting }) => isIntersecting) && setIsNear(true),
      { rootMargin: '200px' },
    );
    observer.observe(place);
    return () => observer.disconnect();
  }, [place]);
  return (
    <figure className={css.figure}>
      <Typography variant="big" component="figcaption" align="center">
        {useTexts().text('history_rating')}
      </Typography>
      <div ref={setPlace}>{isNear && <ScoreLines {...props} />}</div>
    </figure>
  );
}
