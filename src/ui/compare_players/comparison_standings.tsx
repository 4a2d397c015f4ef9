/*
 * Draws the standings of a comparison as bars above a podium, in one of two orders. The buttons
 * pick an entry of podiums, and that entry decides which list is read and how its scores are
 * worded. Bars and podium draw from the same rows, so they agree.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Comparison } from '#/store/stat_players';
import css from '#/ui/compare_players/comparison_standings.module.css';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { PlayersHorizontalBar } from '#/ui/widgets/players/players_horizontal_bar';
import { Podium } from '#/ui/widgets/players/podium';

/**
 * Each entry holds the key of a list in the comparison, the text of its button and the text that
 * words a score.
 */
const podiums = [
  ['byWins', 'by_wins', 'count_wins'],
  ['byScore', 'score_plays', 'count_score'],
] as const;

/** Ranks the players by wins, or by points for their places; heavier games give more points. */
export function ComparisonStandings(comparison: Pick<Comparison, 'byWins' | 'byScore'>) {
  const texts = useTexts();
  // The state holds the entry itself, so the selected button is found by identity.
  const [shown, show] = useState<(typeof podiums)[number]>(podiums[0]);
  const [standings, , value] = shown;
  const rows = comparison[standings];
  // Players with zero get no bar but stay on the podium: scores 4, 2 and 0 give two bars and three
  // podium items. If nobody has scored, the bars go and each place becomes null.
  const scored = rows.filter(({ score }) => score > 0);
  return (
    <div className={css.standings}>
      <div className={css.orders}>
        {podiums.map(podium => (
          <ActionButtonDialog
            key={podium[0]}
            toggles
            selected={podium === shown}
            text={texts.text(podium[1])}
            onPressed={() => show(podium)}
          />
        ))}
      </div>
      {scored.length > 0 && (
        <div className={css.bars}>
          <PlayersHorizontalBar
            values={scored.map(({ player, score }) => ({ player, value: score }))}
          />
        </div>
      )}
      <div>
        <Podium
          items={rows.map(({ player, position, score }) => ({
            player,
            place: scored.length > 0 ? position : null,
            value: texts.replaceText(value, '0', score),
          }))}
        />
      </div>
    </div>
  );
}
