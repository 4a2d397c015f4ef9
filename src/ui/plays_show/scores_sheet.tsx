import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import type { PlayState } from '#/models/play_state';
import css from '#/ui/plays_show/scores_sheet.module.css';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { WinnersSheet } from '#/ui/plays_show/winners_sheet';
import { StandingAvatar } from '#/ui/widgets/competition/standing_avatar';
import {
  getName,
  getStandingsBySeat,
  isWinnerOpen,
  type Standing,
} from '#/ui/widgets/competition/viewmodels/standings';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Sum } from '#/ui/widgets/inputs/calculator_dialog';
import { Keypad, scoreKeys } from '#/ui/widgets/inputs/keypad_sheet';
import { typeSum } from '#/ui/widgets/inputs/keypad_text';

/**
 * Everybody's points, one after the other: "ok" goes on to the next one at the table who has none.
 * In the end the best are proposed as winners, also when a corrected score has dethroned the one
 * who won by points. `first` is the key of the standing to begin with.
 */
export function ScoresSheet({ first }: { first: string | null }) {
  const texts = useTexts();
  const close = useClose();
  const { play, onChangeResult } = useViewModel(PlayShowContainerViewModel);
  const [currentKey, setCurrentKey] = useState(first);
  const [asksForWinners, setAsksForWinners] = useState(false);
  const [opened] = useState(play);
  if (!play) return null;

  const standings = getStandingsBySeat(play);
  const index = Math.max(
    0,
    standings.findIndex(({ key }) => key === currentKey),
  );
  const current = standings[index];
  if (!current) return null;

  const enter = async (score: number) => {
    const saving = onChangeResult(current, { score });
    const others = [...standings.slice(index + 1), ...standings.slice(0, index)];
    const next = others.find(({ result }) => result.score === null);
    if (next) setCurrentKey(next.key);
    else if (isWinnerOpen(opened ?? play, withScore(play, current, score))) {
      setAsksForWinners(true);
    } else {
      await saving;
      close();
    }
  };

  if (asksForWinners) return <WinnersSheet />;
  return (
    <BottomSheetDialog title={getName(texts, current)}>
      <div className={css.sheet}>
        <Seats standings={standings} current={current} onSelected={setCurrentKey} />
        <Keypad
          key={current.key}
          label={texts.withValue('score', getName(texts, current))}
          keys={scoreKeys}
          start={String(current.result.score ?? '')}
          type={typeSum}
          display={(text, result) => <Sum text={text} result={result} />}
          onLeft={({ value }) => void onChangeResult(current, { score: value })}
          onDone={({ value }) => enter(value)}
        />
      </div>
    </BottomSheetDialog>
  );
}

const withScore = (play: PlayState, { team, result }: Standing, score: number): PlayState => ({
  ...play,
  players: play.players.map(each =>
    (team ? each.team === team.team : each.id === result.id) ? { ...each, score } : each,
  ),
});

type SeatsProps = {
  standings: readonly Standing[];
  current: Standing;
  onSelected: (key: string) => void;
};

const scrollIntoView = (element: HTMLElement | null) =>
  element?.scrollIntoView({ inline: 'center', block: 'nearest' });

/** Who has which score by now. */
function Seats({ standings, current, onSelected }: SeatsProps) {
  const texts = useTexts();
  return (
    <div className={css.seats}>
      {standings.map(standing => {
        const { key, result } = standing;
        const isCurrent = key === current.key;
        return (
          <ButtonBase
            key={key}
            ref={isCurrent ? scrollIntoView : undefined}
            aria-label={`${getName(texts, standing)}: ${result.score ?? '–'}`}
            aria-current={isCurrent}
            onClick={() => onSelected(key)}
            className={css.seat}
          >
            <StandingAvatar {...standing} size={44} />
            <Typography variant="headline5">{result.score ?? '–'}</Typography>
          </ButtonBase>
        );
      })}
    </div>
  );
}
