import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { time } from '#/extensions/date_time';
import { BoardGameCalendar } from '#/ui/widgets/calendar/board_game_calendar';
import css from '#/ui/widgets/calendar/edit_date_dialog.module.css';
import { TimePickerSpinner } from '#/ui/widgets/calendar/time_picker_spinner';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';

/** Edits a date with its time of day. Untouched, it gives back the very text that it got. */
export function EditDateDialog({ close, date }: { close: Close<string>; date: string }) {
  const texts = useTexts();
  const [newDateTime, setNewDateTime] = useState(date);
  return (
    // The calendar needs the room that a badge would take.
    <ScaffoldDialog
      label={texts.text('date')}
      actions={[{ text: 'ok', stay: true, run: () => close(newDateTime) }, { text: 'cancel' }]}
    >
      <BoardGameCalendar
        initialDay={date}
        onDaySelected={day => setNewDateTime(current => time(day, current))}
      />
      <div className={css.box}>
        <TimePickerSpinner
          initialTime={date}
          onChanged={newTime => setNewDateTime(current => time(current, newTime))}
        />
      </div>
    </ScaffoldDialog>
  );
}
