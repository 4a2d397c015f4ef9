/*
 * Pins down how typed text becomes whole numbers, decimals and ranges, and which characters a
 * number field keeps.
 */
import { expect, test } from 'vitest';
import { onlyDigits, readDecimal, readInteger, readRange } from './number_text';

test.each([
  ['12', 12],
  ['045', 45],
  ['-3', -3],
  ['-0', 0],
  ['', null],
  ['-', null],
  ['99999999999999999999', null],
])('the whole number %j', (text, value) => {
  // toBe tells -0 from 0, so the row "-0" passes only because readInteger adds 0 to its value.
  expect(readInteger(text)).toBe(value);
});

test.each([
  ['3,5', 3.5],
  [' 7.25 ', 7.25],
  ['-2.5', -2.5],
  [',5', 0.5],
  ['7.', 7],
  ['1,234.5', null],
  ['', null],
  ['0x10', null],
  ['Infinity', null],
])('the decimal number %j', (text, value) => {
  expect(readDecimal(text)).toBe(value);
});

// A 0 counts as an empty field: "0" and "5" give 5 for both ends.
test.each([
  ['2', '4', [2, 4]],
  ['4', '2', [2, 4]],
  ['2', '', [2, 2]],
  ['0', '5', [5, 5]],
  ['', '', [0, 0]],
])('from %j to %j', (least, most, range) => {
  expect(readRange(least, most)).toEqual(range);
});

// The minus is not counted among the nine digits, and it stays only at the start.
test('only a field for negative numbers keeps a minus', () => {
  expect(onlyDigits('-1a2-3')).toBe('123');
  expect(onlyDigits('-1a2-3', true)).toBe('-123');
  expect(onlyDigits('12-', true)).toBe('12');
  expect(onlyDigits('-12345678901', true)).toBe('-123456789');
  expect(onlyDigits('4007396123456', true, 15)).toBe('4007396123456');
});
