/*
 * Joins a calendar and a time spinner over one text: `time` takes the day from its first argument
 * and the time from its second, so each control replaces its own half and keeps the other.
 */
import { time } from '#/extensions/date_time';
import { BoardGameCalendar } from '#/ui/widgets/calendar/board_game_calendar';
import css from '#/ui/widgets/calendar/day_and_time.module.css';
import { TimePickerSpinner } from '#/ui/widgets/calendar/time_picker_spinner';

type Props = { dateTime: string; onDateTime: (dateTime: string) => void };

/** Chooses a day and a time. */
export const DayAndTime = ({ dateTime, onDateTime }: Props) => (
  <>
    <BoardGameCalendar
      initialDay={dateTime}
      onDaySelected={day => onDateTime(time(day, dateTime))}
    />
    <div className={css.time}>
      <TimePickerSpinner
        initialTime={dateTime}
        onChanged={newTime => onDateTime(time(dateTime, newTime))}
      />
    </div>
  </>
);
