/*
 * Joins a calendar and a time picker over one string: a new day is combined with the present time,
 * and a new time with the present day.
 */
import { time } from '#/extensions/date_time';
import { BoardGameCalendar } from '#/ui/widgets/calendar/board_game_calendar';
import { TimePickerSpinner } from '#/ui/widgets/calendar/time_picker_spinner';
import css from '#/ui/widgets/wizard/day_step.module.css';

/**
 * The caller holds the value and has to pass the new one back, or the next choice would be
 * combined with an outdated day or time.
 */
type Props = { dateTime: string; onDateTime: (dateTime: string) => void };

/** Chooses a day and a time. */
export const DayStep = ({ dateTime, onDateTime }: Props) => (
  <>
    <BoardGameCalendar
      initialDay={dateTime}
      onDaySelected={day => onDateTime(time(day, dateTime))}
    />
    <div className={css.box}>
      <TimePickerSpinner
        initialTime={dateTime}
        onChanged={newTime => onDateTime(time(dateTime, newTime))}
      />
    </div>
  </>
);
