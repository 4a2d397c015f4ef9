import {
  addDays,
  addMonths,
  firstDayMonth,
  getDateStringDB,
  getDay,
  getMonth,
  getYear,
  lastDayMonth,
  weekday,
} from '#/extensions/date_time';

/** The days of the date's month in six weeks; null where a neighbouring month lies. */
export function monthDays(date: string, firstWeekday: number): (string | null)[] {
  const month = date.slice(0, 7);
  const before = (weekday(firstDayMonth(date)) - firstWeekday + 7) % 7;
  const length = getDay(lastDayMonth(date));
  return Array.from({ length: 42 }, (_, cell) => {
    const day = cell - before + 1;
    return day >= 1 && day <= length ? `${month}-${String(day).padStart(2, '0')}` : null;
  });
}

type DayRange = Readonly<{ first: string; last: string }>;

/** From 2000 to 10 years ahead, and always the month of the day on which the calendar opens. */
export function calendarRange(initialDay: string, today: string): DayRange {
  const [first = ''] = ['2000-01-01', getDateStringDB(firstDayMonth(initialDay))].sort();
  const [, last = ''] = [addDays(today, 3650), lastDayMonth(initialDay)]
    .map(getDateStringDB)
    .sort();
  return { first, last };
}

export function dayInRange(day: string, { first, last }: DayRange): string {
  if (day < first) return first;
  return day > last ? last : day;
}

/**
 * The day some months from the shown one. It follows from the day that the user has picked: after a look at
 * February, the 31st is still the 31st.
 */
export function turnMonths(picked: string, shown: string, months: number): string {
  const turned = 12 * (getYear(shown) - getYear(picked)) + getMonth(shown) - getMonth(picked);
  return addMonths(picked, turned + months);
}
