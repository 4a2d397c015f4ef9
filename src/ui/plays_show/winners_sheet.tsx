import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import css from '#/ui/plays_show/winners_sheet.module.css';
import { StandingAvatar } from '#/ui/widgets/competition/standing_avatar';
import {
  getName,
  getStandings,
  getStandingsByPoints,
  type Standing,
} from '#/ui/widgets/competition/viewmodels/standings';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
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
  const { play, onChangeResult } = useViewModel(PlayShowContainerViewModel);
  // As they were: the order changes as soon as the winners are stored.
  const [candidates] = useState(() => (play ? getStandingsByPoints(play) : []));
  const [winners, setWinners] = useState(() => candidates.filter(({ place }) => place === 1));
  const toggle = (standing: Standing) =>
    setWinners(
      winners.includes(standing)
        ? winners.filter(winner => winner !== standing)
        : [...winners, standing],
    );
  const save = async () => {
    const keys = winners.map(({ key }) => key);
    const changed = (play ? getStandings(play) : []).filter(
      ({ key, result }) => result.winner !== keys.includes(key),
    );
    await Promise.all(
      changed.map(standing => onChangeResult(standing, { winner: keys.includes(standing.key) })),
    );
    close();
  };
  return (
    <BottomSheetDialog title={texts.text('who_won')}>
      {candidates.map(standing => (
        <SelectableRow
          key={standing.key}
          selected={winners.includes(standing)}
          leading={<StandingAvatar {...standing} size={44} />}
          title={getName(texts, standing)}
          {...(standing.team && { subtitle: namesOf(texts, standing.team) })}
          trailing={
            <Typography variant="headline5">
              {texts.replaceText('count_score', '0', standing.result.score ?? 0)}
            </Typography>
          }
          onTap={() => toggle(standing)}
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
