/*
 * Pins down the date helpers, which take and return local time as text such as "2024-03-07
 * 18:05:00". The cases gather where such code tends to break: changes of the clocks, leap years,
 * ends of months, noon and midnight, and the habits of each language. Tests that depend on the
 * zone or on the present moment replace them first.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { testTexts } from '#/localizations/test_texts';
import * as DateTime from './date_time';

// A replaced zone or a stopped clock would otherwise carry over into the tests that follow.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

test('now and texts with a zone are local time, also across a change of the clocks', () => {
  vi.stubEnv('TZ', 'Europe/Madrid');
  // `Date.UTC` counts months from 0, so this is 31 March. At 01:00 UTC that day Madrid goes from
  // UTC+1 to UTC+2, and the second after 01:59:59 is 03:00:00.
  vi.useFakeTimers({ now: Date.UTC(2024, 2, 31, 0, 59, 59) });
  expect(DateTime.now()).toBe('2024-03-31 01:59:59');
  vi.advanceTimersByTime(1000);
  expect(DateTime.now()).toBe('2024-03-31 03:00:00');

  // Madrid is at UTC+2 in July, which moves 22:30 to the next day, and the fraction of the second
  // is dropped. In January it is at UTC+1: 00:30 at -05:00 is 05:30 UTC and 06:30 there. A text
  // without a zone is local already and stays.
  expect(DateTime.parseISO('2024-07-01T22:30:00.5Z')).toBe('2024-07-02 00:30:00');
  expect(DateTime.parseISO('2024-01-01T00:30:00-05:00')).toBe('2024-01-01 06:30:00');
  expect(DateTime.parseISO('2024-01-01T00:30:00')).toBe('2024-01-01 00:30:00');
});

test.each([
  ['20240307', '2024-03-07 00:00:00'],
  ['2024-03-07T10:20', '2024-03-07 10:20:00'],
  ['20240307T102030Z', '2024-03-07 10:20:30'],
  ['2024-03-07T10:20:30+0530', '2024-03-07 04:50:30'],
  ['2024-03-07 01:00:00-08', '2024-03-07 09:00:00'],
])('reads %s', (text, date) => {
  // With local time at UTC the results show the offsets alone: 10:20:30 at +0530 is 04:50:30.
  vi.stubEnv('TZ', 'UTC');
  expect(DateTime.parseISO(text)).toBe(date);
});

// Wrong input throws and is never rolled over: 29 February 2023 does not become 1 March, nor hour
// 24 the next day.
test.each(['', '0000-00-00', '2023-02-29', '2024-03-07 24:00:00', '2024-03-07 soon', '7/3/2024'])(
  '"%s" is no date',
  text => {
    expect(() => DateTime.parseISO(text)).toThrow();
  },
);

test('a day is a calendar day, also when it has 23 or 25 hours', () => {
  vi.stubEnv('TZ', 'Europe/Madrid');
  // In Madrid 31 March 2024 has 23 hours and 27 October has 25, so counting back 24 hours could
  // miss the right day.
  expect(DateTime.isYesterday('2024-03-30 12:00:00', '2024-03-31 23:30:00')).toBe(true);
  expect(DateTime.isYesterday('2024-10-27 12:00:00', '2024-10-28 00:30:00')).toBe(true);
  // The clocks skip 02:30 on that day, yet the result keeps it, because days are added on the
  // calendar and not as hours of the zone.
  expect(DateTime.addDays('2024-03-30 02:30:00', 1)).toBe('2024-03-31 02:30:00');
  expect(DateTime.daysBetween('2024-03-30', '2024-04-01')).toBe(2);
});

test('days between two moments are whole ones in either direction', () => {
  // February has 29 days in 2024, so this is one second short of two days and counts as one.
  expect(DateTime.daysBetween('2024-02-28 18:00:00', '2024-03-01 17:59:59')).toBe(1);
  expect(DateTime.daysBetween('2024-03-01 18:00:00', '2024-02-28 18:00:00')).toBe(-2);
});

// Adding or taking away months stops at the last day of a shorter month, so 31 January becomes 29
// February; `prevMonth` also clears the time. `firstNextMonday` is always a later day, even from a
// Monday, whereas `lastWeekday` accepts the day itself: Friday 8 March stays, and Thursday 7 March
// goes back to the 1st.
test.each([
  ['addMonths', DateTime.addMonths('2024-01-31 10:00:00', 1), '2024-02-29 10:00:00'],
  ['prevMonth', DateTime.prevMonth('2024-01-15 10:00:00'), '2023-12-15 00:00:00'],
  ['prevMonth, a shorter month', DateTime.prevMonth('2023-03-31'), '2023-02-28 00:00:00'],
  ['prevMonth, over a year', DateTime.prevMonth('2024-02-10', 15), '2022-11-10 00:00:00'],
  ['early', DateTime.early('2024-03-01 08:00:00'), '2024-02-29 23:59:59'],
  ['time', DateTime.time('2024-03-01 08:00:00', '2020-01-01 21:15:30'), '2024-03-01 21:15:30'],
  [
    'time of a bare date',
    DateTime.time('2024-03-01 08:00:00', '2020-01-01'),
    '2024-03-01 00:00:00',
  ],
  ['lastDayMonth', DateTime.lastDayMonth('2024-02-10'), '2024-02-29 23:59:59'],
  ['lastDayMonth', DateTime.lastDayMonth('2023-12-31 05:00:00'), '2023-12-31 23:59:59'],
  ['firstDayYear', DateTime.firstDayYear('2024-02-29'), '2024-01-01 00:00:00'],
  // 4 March 2024 is a Monday.
  ['next Monday', DateTime.firstNextMonday('2024-03-04 09:00:00'), '2024-03-11 09:00:00'],
  ['next Monday', DateTime.firstNextMonday('2024-03-10 09:00:00'), '2024-03-11 09:00:00'],
  ['last Friday', DateTime.lastWeekday('2024-03-08 09:00:00', 5), '2024-03-08 09:00:00'],
  ['last Friday', DateTime.lastWeekday('2024-03-07 09:00:00', 5), '2024-03-01 09:00:00'],
])('%s', (_, result, expected) => {
  expect(result).toBe(expected);
});

// 9 March 2024 is a Saturday. The Friday before it is the 8th but the last Sunday is the 3rd, so
// the two results are not in order and cannot be taken for a range.
test('the last weekend of a Saturday ends before it begins', () => {
  expect(DateTime.lastWeekend('2024-03-09').map(DateTime.getDateStringDB)).toEqual([
    '2024-03-08',
    '2024-03-03',
  ]);
});

// Each row has two moments within the season and then two outside of it, mostly close to its
// edges. For the first days of a year, 1 February shows that the month counts as well as the day.
test.each([
  [
    'isChristmas',
    DateTime.isChristmas,
    ['12-21 00:00:01', '12-25 23:59:59'],
    ['12-20 23:59:59', '12-26 00:00:00'],
  ],
  [
    'isHalloween',
    DateTime.isHalloween,
    ['10-28 00:00:01', '10-31 12:00:00'],
    ['10-27 23:59:59', '11-01 00:00:00'],
  ],
  [
    'isMonthFirstDays',
    DateTime.isMonthFirstDays,
    ['03-01 00:00:00', '03-03 23:59:00'],
    ['03-04 00:00:00', '02-29 12:00:00'],
  ],
  [
    'isYearFirstDays',
    DateTime.isYearFirstDays,
    ['01-01 00:00:00', '01-03 23:59:00'],
    ['12-31 12:00:00', '02-01 12:00:00'],
  ],
] as const)('%s', (_, isSeason, yes, no) => {
  expect(yes.map(day => isSeason(`2024-${day}`))).toEqual([true, true]);
  expect(no.map(day => isSeason(`2024-${day}`))).toEqual([false, false]);
});

test('noon and midnight on a 12-hour clock', () => {
  // Hour 0 is written as 12 AM and hour 12 as 12 PM; a plain remainder by 12 would give 0 for
  // both.
  expect(DateTime.getTimeStringLang('2024-03-07 00:30:00', 'en')).toBe('12:30 AM');
  expect(DateTime.getTimeStringLang('2024-03-07 12:30:00', 'en')).toBe('12:30 PM');
});

test('dates read like speech', () => {
  const [english, spanish, french] = [testTexts('en'), testTexts('es'), testTexts('fr')];
  // The present moment is passed in, so "Today" and "Yesterday" do not depend on the real clock.
  const current = '2024-03-09 20:00:00';
  const date = '2024-03-07 18:05:09';
  const human = DateTime.getHumanDateStringLang;
  expect(human(english, date, {}, current)).toBe('March 7, 2024');
  expect(human(spanish, date, { addYear: false }, current)).toBe('7 de marzo');
  expect(human(english, '2024-03-08', {}, current)).toBe('Yesterday');
  expect(human(english, current, { useToday: false }, current)).toBe('March 9, 2024');

  const withTime = DateTime.getHumanDateTimeStringLang;
  // A time of exactly midnight counts as no time, and the day stands alone. One second later the
  // time is shown.
  expect(withTime(english, '2024-03-09 00:00:00', current)).toBe('Today');
  expect(withTime(english, '2024-03-09 00:00:01', current)).toBe('Today - 12:00 AM');

  // The short form is called without a present moment, so the clock itself has to be set. The year
  // appears for 2023 but not for the current 2024.
  vi.useFakeTimers({ now: new Date(2024, 2, 9, 20) });
  const minimal = DateTime.getHumanMinimalDateStringLang;
  const withYear = { addYearWhenIsNecessary: true };
  expect(minimal(english, date, withYear)).toBe('Mar 7');
  expect(minimal(spanish, '2023-12-24', withYear)).toBe('24 dic 2023');
  expect(minimal(english, DateTime.UNDATED, withYear)).toBe('No date');
  expect(minimal(french, '2024-10-20')).toBe('20 oct.');
});

test('French counts the first day of a month, and no other', () => {
  const french = testTexts('fr');
  // The 11th shows that the whole number is compared, not its last digit.
  const day = (date: string) => DateTime.getHumanDateStringLang(french, date);
  expect([day('2024-01-01'), day('2024-01-11')]).toEqual(['1er janvier 2024', '11 janvier 2024']);
  expect(DateTime.shortDayText(french, '2024-01-01')).toBe('1er janv.');
});

test('1 is Monday and 7 is Sunday in every language', () => {
  expect(DateTime.shortMonthText(testTexts('es'), '2024-03-07')).toBe('mar');
  // Numbers above 7 go on into the next week: 8 is Monday again, and 13 is 13 - 7 = 6, a Saturday.
  const week = [1, 7, 8, 13].map(day => DateTime.weekdayText(testTexts('es'), day));
  expect(week).toEqual(['lun', 'dom', 'lun', 'sáb']);
});

// One moment is given in two forms, with the month as a word and in digits only. Order, separators
// and the 12-hour or 24-hour clock all depend on the language.
test.each([
  ['en', 'March 7, 2024', '03/07/2024 06:05 PM'],
  ['es', '7 de marzo de 2024', '07/03/2024 18:05'],
  ['de', '7. März 2024', '07.03.2024 18:05'],
  ['pl', '7 marca 2024', '07.03.2024 18:05'],
  ['nl', '7 maart 2024', '07-03-2024 18:05'],
] as const)('a date in %s reads as people write it there', (language, spoken, written) => {
  const date = '2024-03-07 18:05:00';
  expect(DateTime.getHumanDateStringLang(testTexts(language), date)).toBe(spoken);
  const { getDateStringLang, getTimeStringLang } = DateTime;
  expect(`${getDateStringLang(date, language)} ${getTimeStringLang(date, language)}`).toBe(written);
});

test('outside of America the day comes first in English, too', () => {
  // The pattern "Mar 0" puts the month first, but the region "en-GB" wins and gives "7 Mar".
  const texts = new BoardGamesLocalizations({ lang: 'en', short_day_month_3: 'Mar 0' }, 'en-GB');
  const date = '2024-03-07 18:05:00';
  expect(DateTime.getHumanDateStringLang(texts, date)).toBe('7 March 2024');
  expect(DateTime.getDateStringLang(date, texts.lang)).toBe('07/03/2024');
  expect(DateTime.getTimeStringLang(date, texts.lang)).toBe('18:05');
  expect(DateTime.getHumanMinimalDateStringLang(texts, date)).toBe('7 Mar');
});

// The chosen day is kept and the other end gives way. If the period would end before it begins,
// both ends move and its length stays: 1 to 31 January spans 30 days, so a first day of 1 February
// ends on 3 March. Likewise 1 to 28 February spans 27 days, and a last day of 31 January begins on
// the 4th. While the period has no end yet, an earlier second day becomes the first one.
test.each<
  [string, Parameters<typeof DateTime.withPeriodDay>, ReturnType<typeof DateTime.withPeriodDay>]
>([
  ['the first one', [[null, null], 'first', '2027-02-01'], ['2027-02-01', null]],
  [
    'an earlier one for the end of a new period',
    [['2027-02-28', null], 'last', '2027-02-01'],
    ['2027-02-01', '2027-02-28'],
  ],
  [
    'a first one within the period',
    [['2027-01-01', '2027-01-31'], 'first', '2027-01-31'],
    ['2027-01-31', '2027-01-31'],
  ],
  [
    'a first one after the period',
    [['2027-01-01 00:00:00', '2027-01-31 23:59:59'], 'first', '2027-02-01'],
    ['2027-02-01', '2027-03-03'],
  ],
  [
    'a last one before the period',
    [['2027-02-01', '2027-02-28'], 'last', '2027-01-31'],
    ['2027-01-04', '2027-01-31'],
  ],
])('the chosen day of a period stays: %s', (_, [period, which, day], expected) => {
  expect(DateTime.withPeriodDay(period, which, day)).toEqual(expected);
});
