/*
 * Lets the user settle who won a play, starting from a proposal taken from the places by points.
 * Until a row is tapped the selection is worked out anew on each render; from the first tap on,
 * the list held in state counts. Nothing is written to the play before the button is pressed,
 * except the rule for the winner, which is passed on at once and brings the proposal back.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import type { CalculateWinner } from '#/models/enumerations';
import { getName, getStandings, getStandingsByPoints } from '#/statistics/standings';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import css from '#/ui/plays_show/winners_sheet.module.css';
import { StandingAvatar } from '#/ui/widgets/competition/standing_avatar';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import { Button } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { ScoreRule } from '#/ui/widgets/games/score_rule';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { namesOf } from '#/ui/widgets/players/team_names';

/** Points are typed with the enter key, which then also confirms the proposal. Long lists stay at their top. */
const takeFocus = (button: HTMLElement | null) => button?.focus({ preventScroll: true });

/**
 * Proposes the best as the winners. Only the players know what broke a tie, or whether the best score
 * has won at all.
 */
export function WinnersSheet() {
  const texts = useTexts();
  const close = useClose();
  const { play, onChangeResult, onChangeCalculateWinner } = useViewModel(
    PlayShowContainerViewModel,
  );
  // Null means untouched, which differs from an empty list: that one says the user has taken every
  // winner away.
  const [chosen, setChosen] = useState<readonly string[] | null>(null);
  // The hooks stand above this return, because React needs the same ones on every render, with or
  // without a play.
  if (!play) return null;
  const candidates = getStandingsByPoints(play);
  // If two rows share place 1, both are proposed.
  const winners = chosen ?? candidates.filter(({ place }) => place === 1).map(({ key }) => key);
  // Starts from the winners on show, so the first tap edits the proposal: with A and B proposed,
  // tapping B leaves A alone.
  const toggle = (key: string) =>
    setChosen(winners.includes(key) ? winners.filter(winner => winner !== key) : [...winners, key]);
  const changeRule = (rule: CalculateWinner) => {
    // Picks made under the old rule are dropped, or they would hide the proposal under the new
    // one.
    setChosen(null);
    return onChangeCalculateWinner(rule);
  };
  const save = async () => {
    // Keeps only the standings whose mark differs. If A and B are stored as winners and B and C
    // are chosen, A and C are written and B is left alone.
    const changed = getStandings(play).filter(
      ({ key, result }) => result.winner !== winners.includes(key),
    );
    // The sheet closes after every change has gone through; if one is rejected, the line that
    // closes it is not reached.
    await Promise.all(
      changed.map(standing => onChangeResult(standing, { winner: winners.includes(standing.key) })),
    );
    close();
  };
  return (
    <BottomSheetDialog title={texts.text('who_won')}>
      <List disablePadding>
        <ScoreRule calculateWinner={play.game.calculateWinner} onChanged={changeRule} />
      </List>
      {candidates.map(standing => (
        <SelectableRow
          key={standing.key}
          selected={winners.includes(standing.key)}
          leading={<StandingAvatar {...standing} size={44} />}
          title={getName(texts, standing)}
          {...(standing.team && { subtitle: namesOf(texts, standing.team) })}
          trailing={
            <Typography variant="headline5">
              {texts.replaceText('count_score', '0', standing.result.score ?? 0)}
            </Typography>
          }
          onTap={() => toggle(standing.key)}
        />
      ))}
      <div className={css.done}>
        <Button ref={takeFocus} variant="contained" size="large" onClick={save}>
          {texts.text('ok')}
        </Button>
      </div>
    </BottomSheetDialog>
  );
}
