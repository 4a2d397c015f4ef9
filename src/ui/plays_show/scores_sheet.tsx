/*
 * Lets the user type the scores of a whole play without closing the sheet between players. The
 * sheet remembers just the key of the current standing and derives the rest from the play in the
 * view model on each render. A tap on a seat or a finished entry changes that key, which swaps the
 * keypad. Entries are saved through the view model one by one, and the sheet closes itself once
 * nobody else lacks a score.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import { getName, getSpokenName, getStandingsBySeat, type Standing } from '#/statistics/standings';
import css from '#/ui/plays_show/scores_sheet.module.css';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { StandingAvatar } from '#/ui/widgets/competition/standing_avatar';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Sum } from '#/ui/widgets/inputs/calculator_dialog';
import { Keypad, scoreKeys } from '#/ui/widgets/inputs/keypad_sheet';
import { typeSum } from '#/ui/widgets/inputs/keypad_text';

type Props = { close: Close<void>; first: string | null };

/**
 * Everybody's points, one after the other: "ok" goes on to the next one at the table who has none.
 * `first` is the key of the standing to begin with.
 */
export function ScoresSheet({ close, first }: Props) {
  const texts = useTexts();
  const { play, onChangeResult } = useViewModel(PlayShowContainerViewModel);
  // Holding the key rather than the standing makes each render look the standing up again, so a
  // saved score appears without further work.
  const [currentKey, setCurrentKey] = useState(first);
  if (!play) return null;

  const standings = getStandingsBySeat(play);
  // `findIndex` gives -1 when `first` is null or the key is no longer in the play, and the maximum
  // turns that into 0, the first seat.
  const index = Math.max(
    0,
    standings.findIndex(({ key }) => key === currentKey),
  );
  const current = standings[index];
  // Reached when there are no standings at all, since the index is otherwise within the list.
  if (!current) return null;

  const enter = async (score: number | null) => {
    // The save starts here but is not awaited yet, so the keypad moves on to the next player
    // without delay.
    const saving = onChangeResult(current, { score });
    // Goes round the table from the seat after the current one: at index 1 of four, the order is
    // 2, 3, 0. The current standing has to be left out, because this list still holds its score
    // from before the entry and a null there would select it again.
    const others = [...standings.slice(index + 1), ...standings.slice(0, index)];
    // Looks for null and not for a falsy value, so a player with 0 points counts as done.
    const next = others.find(({ result }) => result.score === null);
    if (next) setCurrentKey(next.key);
    else {
      // Before closing, the last entry must have been handled by the view model. If saving fails,
      // the sheet stays open.
      await saving;
      close();
    }
  };

  // The `key` on the keypad gives each standing a fresh one that begins with its own score, so
  // typed text cannot carry over to the next player. An entry without a result is saved as null,
  // which clears the score.
  return (
    <BottomSheetDialog title={getName(texts, current)}>
      <div className={css.sheet}>
        <Seats standings={standings} current={current} onSelected={setCurrentKey} />
        <Keypad
          key={current.key}
          label={texts.withValue('score', getSpokenName(texts, current))}
          keys={scoreKeys}
          start={String(current.result.score ?? '')}
          type={typeSum}
          display={(text, result) => <Sum text={text} result={result} />}
          optional
          onLeft={result => void onChangeResult(current, { score: result?.value ?? null })}
          onDone={result => enter(result?.value ?? null)}
        />
      </div>
    </BottomSheetDialog>
  );
}

type SeatsProps = {
  standings: readonly Standing[];
  current: Standing;
  onSelected: (key: string) => void;
};

/**
 * Stands outside the component to remain the same function on each render. React would call a new
 * ref callback every time, and the row would jump back while the user scrolls it. This way it runs
 * when a seat becomes the current one.
 */
const scrollIntoView = (element: HTMLElement | null) =>
  element?.scrollIntoView({ inline: 'center', block: 'nearest' });

/** The players with their present scores. */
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
            aria-label={`${getSpokenName(texts, standing)}: ${result.score ?? '–'}`}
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
