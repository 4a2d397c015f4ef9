/*
 * Lets the user enter points cell by cell on a keypad, without going back to the table in between.
 * The cell is kept as a pair of ids, and its points are read from the view model on each render.
 * Leaving a cell and confirming it both go through `save`; confirming then moves to the cell
 * `nextCell` finds, or closes the sheet if there is none.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import { toBeautifulString } from '#/extensions/double';
import { getName } from '#/statistics/standings';
import { FinalScoringContainerViewModel } from '#/ui/final_scoring/viewmodels/final_scoring_container_view_model';
import { type Cell, nextCell } from '#/ui/final_scoring/viewmodels/next_cell';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import { Sum } from '#/ui/widgets/inputs/calculator_dialog';
import { Keypad, scoreKeys } from '#/ui/widgets/inputs/keypad_sheet';
import { type KeypadResult, typeSum } from '#/ui/widgets/inputs/keypad_text';

type Props = {
  close: Close<void>;
  first: Cell;
  /** The sums as they were typed, by `cellKey`: a forgotten coin is added to them. */
  typed: Map<string, string>;
};

/**
 * The space keeps the ids apart: result 1 with category 12 gives "1 12", result 11 with category 2
 * gives "11 2".
 */
const cellKey = ({ resultId, categoryId }: Cell): string => `${resultId} ${categoryId}`;

/** The cells of the score sheet, one after the other: a line for everybody, then the next line. */
export function PointsSheet({ close, first, typed }: Props) {
  const texts = useTexts();
  const { finalScorings, onChangePoints } = useViewModel(FinalScoringContainerViewModel);
  const [current, setCurrent] = useState(first);
  const sheet = finalScorings.find(({ playersPlays }) => playersPlays.id === current.resultId);
  const category = sheet?.categories.find(({ id }) => id === current.categoryId);
  // The cell can be gone from the state, for instance when another play is loaded. The hooks stand
  // above this return, as they must run on every render.
  if (!sheet || !category) return null;
  const { points } = category;
  const title = `${getName(texts, { result: sheet.playersPlays, team: sheet.team })} · ${category.name}`;

  const save = (result?: KeypadResult) => {
    typed.set(cellKey(current), result?.text ?? '');
    return onChangePoints(current.resultId, current.categoryId, result?.value ?? null);
  };

  const enter = async (result?: KeypadResult) => {
    // Starts before `setCurrent`, while `current` is still the cell that was typed into. The next
    // cell appears without waiting for the database. Only the last one waits, so the points are
    // stored before the sheet closes, and a failed write leaves it open.
    const saving = save(result);
    const next = nextCell(finalScorings, current);
    if (next) return setCurrent(next);
    await saving;
    close();
  };

  return (
    <BottomSheetDialog title={title}>
      <Keypad
        key={cellKey(current)}
        label={title}
        keys={scoreKeys}
        start={typed.get(cellKey(current)) ?? (points === null ? '' : toBeautifulString(points))}
        type={typeSum}
        display={(text, result) => <Sum text={text} result={result} />}
        optional
        onLeft={result => void save(result)}
        onDone={enter}
      />
    </BottomSheetDialog>
  );
}
