/*
 * Pins down the text rules behind the keypad. Key presses are played one by one through typeSum or
 * typeNumber, and sums are then read with keypadResult or unfinishedResult, so both the text and
 * its value are checked.
 */
import { expect, test } from 'vitest';
import { type KeypadKey, keypadResult, typeNumber, typeSum, unfinishedResult } from './keypad_text';

/**
 * A space parts the keys, so that "delete" counts as one key. Splitting an empty list still yields
 * one empty string; the filter drops it, and the start text stays untouched.
 */
const press = (type: typeof typeSum, start: string, keys: string) =>
  keys
    .split(' ')
    .filter(Boolean)
    .reduce((text, key) => type(text, key as KeypadKey), start);

test.each([
  ['', '1 0 + 5 - 3', '10+5-3', 12],
  ['10+5', '+ 2', '10+5+2', 17],
  ['', '7 +', '7+', null],
  ['', 'delete', '', null],
  ['8+2', 'delete delete', '8', 8],
  ['8', 'clear', '', null],
  ['12.50', '', '12.50', 12],
  ['-0.5', '', '-0.5', 0],
  ['', '5 + - 3', '5+-3', 2],
  ['1/0', '', '1/0', null],
])('a sum: %j and then %j', (start, keys, text, value) => {
  const typed = press(typeSum, start, keys);
  expect(typed).toBe(text);
  expect(keypadResult(typed)).toEqual(value === null ? null : { value, text });
});

test.each([
  ['', '5', '5'],
  ['0', '0 7', '7'],
  ['120', 'delete delete delete', '0'],
  ['0', 'delete', '0'],
  ['', 'delete', '0'],
  ['45', 'clear', '0'],
  ['045', '', '045'],
])('a number: %j and then %j', (start, keys, text) => {
  expect(press(typeNumber, start, keys)).toBe(text);
});

// Signs at the end are cut off before calculating: "7+-" becomes "7", while "-" leaves nothing to
// read.
test.each([
  ['12+30+', '12+30', 42],
  ['7+-', '7', 7],
  ['7', '7', 7],
  ['-', '', null],
])('%j is left for another number', (typed, text, value) => {
  expect(unfinishedResult(typed)).toEqual(value === null ? null : { value, text });
});
