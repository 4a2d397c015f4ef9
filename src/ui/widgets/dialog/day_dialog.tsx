/*
 * Shows a calendar in a dialog and keeps the tapped day in state until the user confirms it.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { getDateStringDB, now } from '#/extensions/date_time';
import { BoardGameCalendar } from '#/ui/widgets/board_game_calendar';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';

/** Asks for a day. Its result is "yyyy-MM-dd", or null when the user cancels. */
export function DayDialog({ initialDay = now(), title }: { initialDay?: string; title?: string }) {
  const texts = useTexts();
  const close = useClose<string>();
  // Starts with the initial day in the database format, so confirming without a tap returns that
  // day. Only the first render reads it; a later value of now() does not replace the choice.
  const [day, setDay] = useState(getDateStringDB(initialDay));
  return (
    <ScaffoldDialog
      label={texts.text('date')}
      {...(title ? { title } : {})}
      actions={[{ text: 'ok', stay: true, run: () => close(day) }, { text: 'cancel' }]}
    >
      <BoardGameCalendar initialDay={initialDay} onDaySelected={setDay} />
    </ScaffoldDialog>
  );
}
