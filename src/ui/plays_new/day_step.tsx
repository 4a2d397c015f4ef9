/*
 * Lets the user set the day and the hour of a play separately: the calendar replaces the day and
 * keeps the time, the spinner replaces the time and keeps the day, and both report one complete
 * dateTime.
 */
import { Box } from '@mui/material';
import { time } from '#/extensions/date_time';
import type { PlaysNewModel } from '#/ui/plays_new/viewmodels/plays_new_container_view_model';
import { BoardGameCalendar } from '#/ui/widgets/board_game_calendar';
import { TimePickerSpinner } from '#/ui/widgets/time_picker_spinner';

export const DayStep = ({
  dateTime,
  onDateTime,
}: Pick<PlaysNewModel, 'dateTime' | 'onDateTime'>) => (
  <>
    <BoardGameCalendar
      initialDay={dateTime}
      onDaySelected={day => onDateTime(time(day, dateTime))}
    />
    <Box sx={{ mt: 2 }}>
      <TimePickerSpinner
        initialTime={dateTime}
        onChanged={newTime => onDateTime(time(dateTime, newTime))}
      />
    </Box>
  </>
);
