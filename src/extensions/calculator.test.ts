/*
 * Pairs typed text with its value or with null. Powers group from the right, so "2^3^2" is 2^9 =
 * 512, while "8/2/2" groups from the left and is 2.
 */
import { expect, test } from 'vitest';
import { calculateOperation } from './calculator';

test.each([
  ['12', 12],
  ['  3.5 ', 3.5],
  ['1e3', 1000],
  ['.5+1', 1.5],
  ['2+3*4', 14],
  ['( 2 + 3 ) * 4', 20],
  ['8/2/2', 2],
  ['8-2-2', 4],
  ['2^3^2', 512],
  ['-2^2', 4],
  ['2^-1', 0.5],
  ['2--3', 5],
  ['2*-3', -6],
  ['-(1+2)', -3],
  ['7/2', 3.5],
  ['1/0', Number.POSITIVE_INFINITY],
  ['99999999999*99999999999', 9.9999999998e21],
])('%s = %d', (text, value) => {
  expect(calculateOperation(text)).toBe(value);
});

// The long row of brackets nests the recursion so deeply that the stack can run out, which has to
// end in null as well.
test.each([
  '',
  '2 3',
  '2+',
  '(2',
  '2)',
  '(2, 2)',
  '()',
  'abc',
  '0x10',
  '1.2.3',
  '('.repeat(100_000),
])('%.20s is no expression', text => {
  expect(calculateOperation(text)).toBeNull();
});
