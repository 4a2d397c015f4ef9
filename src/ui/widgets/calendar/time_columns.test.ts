/*
 * Checks the columns of the time spinner as plain functions: reading a time, writing a rolled
 * value back and finding a typed one.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { indexOfTyped, timeColumns } from '#/ui/widgets/calendar/time_columns';

/**
 * Looks up each value at the index that `read` gives, which yields the texts on show.
 */
const shown = (language: 'en' | 'es' | 'de', time: string) =>
  timeColumns(testTexts(language)).map(({ values, read }) => values[read(time)]);

test.each([
  ['en', '00:07', ['12', '07', 'AM']],
  ['en', '12:00', ['12', '00', 'PM']],
  ['en', '15:59', ['03', '59', 'PM']],
  ['es', '15:07', ['15', '07']],
  ['de', '00:30', ['00', '30']],
] as const)('in %s the time %s stands in the columns', (language, time, columns) => {
  expect(shown(language, `2024-02-29 ${time}:42`)).toEqual(columns);
});

// Rolling the hour keeps the half of the day: at 15:30, '12' has index 0, plus 12 gives 12:30. PM
// at 23:30 changes nothing, as 23 is reduced to 11 before 12 is added.
test.each([
  ['00:30', 0, '03', '03:30'],
  ['15:30', 0, '12', '12:30'],
  ['15:30', 1, '00', '15:00'],
  ['12:30', 2, 'AM', '00:30'],
  ['00:30', 2, 'PM', '12:30'],
  ['23:30', 2, 'PM', '23:30'],
])('at %s column %i rolled to %s gives %s', (time, position, value, changed) => {
  const column = timeColumns(testTexts())[position];
  const index = column?.values.indexOf(value) ?? -1;
  expect(column?.write(`2024-02-29 ${time}:42`, index)).toBe(`2024-02-29 ${changed}:42`);
});

// '1' is padded to '01' and so does not lead to '12'. '13' is no hour of this column; its index -1
// reads as undefined.
test.each([
  [0, '1', '01'],
  [0, '12', '12'],
  [0, '13', undefined],
  [1, '45', '45'],
  [2, 'p', 'PM'],
])('in column %i, typing %s leads to %s', (position, typed, value) => {
  const { values } = timeColumns(testTexts())[position] ?? { values: [] };
  expect(values[indexOfTyped(values, typed)]).toBe(value);
});
