/*
 * Shows a month and lets the user choose a day by tap, arrow key, swipe, arrow button or list of
 * years. All of these end in `show`, which limits the day to the range, stores it and tells the
 * parent. `choose` also remembers the result as `picked`, whereas `turn` leaves `picked` alone.
 * `Month` keeps no state; it draws the cells and passes taps up. `initialDay` is read once, so a
 * later change of it does not move the calendar.
 */
import { clsx } from 'clsx';
import { type KeyboardEvent, useState } from 'react';
import { flushSync } from 'react-dom';
import { useApp, useTexts } from '#/app/app';
import {
  addDays,
  addMonths,
  firstDayMonth,
  getDateStringDB,
  getDay,
  getHumanDateStringLang,
  getYear,
  isToday,
  lastDayMonth,
  monthText,
  now,
  relativeDay,
  weekday,
  weekdayText,
} from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import css from '#/ui/widgets/calendar/board_game_calendar.module.css';
import {
  calendarRange,
  dayInRange,
  monthDays,
  turnMonths,
} from '#/ui/widgets/calendar/month_calendar';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import { ButtonBase, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { isShortcut } from '#/ui/widgets/frames/arrow_keys';
import { SwipePages } from '#/ui/widgets/frames/swipe_pages';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The names of events by day ("yyyy-MM-dd"). Each gives a dot. */
type CalendarEvents = Readonly<Record<string, readonly string[]>>;

type Props = {
  /** The day on which the calendar opens; today unless given. */
  initialDay?: string;
  events?: CalendarEvents;
  /** Called for every chosen day. Turning to another month or year chooses a day there. */
  onDaySelected: (day: string, firstDayOfMonth: string, lastDayOfMonth: string) => void;
  /** Called as well when the user has tapped that day. */
  onDayTapped?: (day: string) => void;
  /** Called when another month shows. */
  onMonthChanged?: (firstDay: string, lastDay: string) => void;
};

/** A month on which the user picks a day. */
export function BoardGameCalendar({
  initialDay,
  events = noEvents,
  onDaySelected,
  onDayTapped,
  onMonthChanged,
}: Props) {
  const { navigator, texts } = useApp();
  // Computed once, because a parent such as `DayAndTime` passes every chosen day back as
  // `initialDay`, and a range computed anew would wander with it.
  const [range] = useState(() => calendarRange(initialDay ?? now(), now()));
  const [day, setDay] = useState(() => getDateStringDB(initialDay ?? now()));
  /** The last day that was not chosen by turning to another month. */
  const [picked, setPicked] = useState(day);

  // Returns the day after limiting it, so that `choose` remembers what really shows: with a range
  // from 2000 on, 1999-03-01 becomes 2000-01-01.
  const show = (chosen: string): string => {
    const newDay = dayInRange(getDateStringDB(chosen), range);
    const month = [firstDayMonth(newDay), lastDayMonth(newDay)] as const;
    setDay(newDay);
    onDaySelected(newDay, ...month);
    // `day` is still the old value here, as `setDay` takes effect with the next render. The first
    // 7 characters are "yyyy-MM", so moving within a month does not call `onMonthChanged`.
    if (newDay.slice(0, 7) !== day.slice(0, 7)) onMonthChanged?.(...month);
    return newDay;
  };
  const choose = (chosen: string) => setPicked(show(chosen));
  // Counts from `picked`: with 2026-01-31 picked, one turn shows 28 February and the next one 31
  // March, not 28 March.
  const turn = (months: number) => show(turnMonths(picked, day, months));

  const chooseYear = async () => {
    // The list runs downwards from next year, or from the shown year if that is later, to the
    // first year of the range. In 2026 with a range from 2000 on, it goes from 2027 to 2000 and
    // has 28 rows.
    const nextYear = Math.max(getYear(now()) + 1, getYear(day));
    const length = nextYear - getYear(range.first) + 1;
    const years = Array.from({ length }, (_, index) => nextYear - index);
    const position = await navigator.push(SelectListDialog, {
      title: texts.text('select_year'),
      items: years.map(String),
    });
    // Position 0 is a valid choice, hence the comparison with null. `turn` takes months, so going
    // from 2026 to 2024 is a turn by -24.
    const year = position === null ? undefined : years[position];
    if (year !== undefined) turn(12 * (year - getYear(day)));
  };

  const moveWithKeys = (event: KeyboardEvent<HTMLElement>) => {
    const days = keys[event.key];
    // Returns before `preventDefault`, so that other keys and shortcuts keep their usual effect.
    if (days === undefined || isShortcut(event)) return;
    event.preventDefault();
    const calendar = event.currentTarget;
    // `flushSync` renders the new day before the focus moves; without it, the query would still
    // find the button of the old day. One button at most is pressed across the three months, as
    // each month leaves the days of its neighbours empty.
    flushSync(() => choose(addDays(day, days)));
    calendar.querySelector<HTMLElement>('[aria-pressed=true]')?.focus();
  };

  // A tap reports twice: first `onDaySelected` gets the day as limited by the range, then
  // `onDayTapped` gets the day of the cell itself.
  const month = (step: number) => (
    <Month
      firstDay={addMonths(firstDayMonth(day), step)}
      selected={day}
      events={events}
      onSelected={tapped => {
        choose(tapped);
        onDayTapped?.(tapped);
      }}
    />
  );

  return (
    <div>
      <div className={css.head}>
        <IconButton
          color="inherit"
          aria-label={texts.text('previous_month')}
          onClick={() => turn(-1)}
        >
          <Icon name="chevron_left" />
        </IconButton>
        <ButtonBase
          aria-description={texts.text('select_year')}
          onClick={chooseYear}
          className={css.year}
        >
          <Typography variant="big" aria-live="polite">
            {monthText(texts, day)} {getYear(day)}
          </Typography>
          <Icon name="arrow_drop_down" />
        </ButtonBase>
        <IconButton color="inherit" aria-label={texts.text('next_month')} onClick={() => turn(1)}>
          <Icon name="chevron_right" />
        </IconButton>
      </div>
      <Weekdays />
      <div onKeyDown={moveWithKeys}>
        <SwipePages id={day.slice(0, 7)} pages={[month(-1), month(0), month(1)]} onTurn={turn} />
      </div>
    </div>
  );
}

/**
 * One shared object, so the default keeps its identity between renders.
 */
const noEvents: CalendarEvents = {};

/** How many days the arrow keys go. */
const keys: Readonly<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -7,
  ArrowDown: 7,
};

/** The English texts are American; in these countries the week begins on Monday. */
const firstWeekday = (texts: BoardGamesLocalizations) =>
  texts.text('startingDayOfWeek') === 'monday' || /^en-(GB|IE|AU|NZ)$/i.test(texts.lang) ? 1 : 7;

/**
 * With Sunday first, the numbers run from 7 to 13, so `weekdayText` has to accept values beyond 7.
 * The row is hidden from screen readers because each day button has a full label of its own.
 */
function Weekdays() {
  const texts = useTexts();
  return (
    <div aria-hidden className={clsx('small', css.weekdays)}>
      {Array.from({ length: 7 }, (_, index) => (
        <span key={index}>{weekdayText(texts, firstWeekday(texts) + index)}</span>
      ))}
    </div>
  );
}

type MonthProps = {
  firstDay: string;
  selected: string;
  events: CalendarEvents;
  onSelected: (day: string) => void;
};

function Month({ firstDay, selected, events, onSelected }: MonthProps) {
  const texts = useTexts();
  return (
    <div className={css.month}>
      {monthDays(firstDay, firstWeekday(texts)).map((day, cell) => {
        // The empty element keeps its place in the grid; without it, the days would slip under the
        // wrong weekdays.
        if (day === null) return <span key={cell} />;
        const names = events[day] ?? [];
        const date =
          relativeDay(texts, day) ??
          `${weekdayText(texts, weekday(day))} ${getHumanDateStringLang(texts, day)}`;
        // Only the selected day can be reached with Tab; the arrow keys go on from there. A day
        // with six events gets four dots, but its label names all six.
        return (
          <button
            key={cell}
            type="button"
            aria-pressed={day === selected}
            aria-current={isToday(day) && 'date'}
            aria-label={[date, ...names].join(', ')}
            tabIndex={day === selected ? 0 : -1}
            onClick={() => onSelected(day)}
          >
            <b>{getDay(day)}</b>
            <span>
              {names.slice(0, 4).map((_, index) => (
                <i key={index} />
              ))}
            </span>
          </button>
        );
      })}
    </div>
  );
}
