import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { getDateStringDB, now } from '#/extensions/date_time';
import { BoardGameCalendar } from '#/ui/widgets/calendar/board_game_calendar';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';

type Props = {
  close: Close<string>;
  initialDay?: string;
  title?: string;
  /** The result for "no day". Without it, a day is required. */
  emptied?: string;
};

/** Asks for a day. Its result is "yyyy-MM-dd", or null when the user cancels. */
export function DayDialog({ close, initialDay = now(), title, emptied }: Props) {
  const texts = useTexts();
  const [day, setDay] = useState(getDateStringDB(initialDay));
  return (
    <ScaffoldDialog
      close={close}
      label={texts.text('date')}
      {...(title ? { title } : {})}
      actions={[
        { text: 'ok', result: () => day },
        ...(emptied === undefined ? [] : [{ text: 'no_date', result: () => emptied } as const]),
        { text: 'cancel' },
      ]}
    >
      <BoardGameCalendar initialDay={initialDay} onDaySelected={setDay} />
    </ScaffoldDialog>
  );
}
