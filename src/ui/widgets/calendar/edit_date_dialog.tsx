import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { DayAndTime } from '#/ui/widgets/calendar/day_and_time';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useAskBeforeLosing } from '#/ui/widgets/dialog/use_ask_before_leaving';

/** Edits a date with its time of day. Untouched, it gives back the very text that it got. */
export function EditDateDialog({ close, date }: { close: Close<string>; date: string }) {
  const texts = useTexts();
  const [newDateTime, setNewDateTime] = useState(date);
  useAskBeforeLosing(newDateTime);
  return (
    // The calendar needs the room that a badge would take.
    <ScaffoldDialog
      close={close}
      label={texts.text('date')}
      actions={[{ text: 'ok', result: () => newDateTime }, { text: 'cancel' }]}
    >
      <DayAndTime dateTime={newDateTime} onDateTime={setNewDateTime} />
    </ScaffoldDialog>
  );
}
