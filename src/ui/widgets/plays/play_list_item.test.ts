/*
 * Checks that null, blank notes and the bare hashtag, whatever its case or surrounding white
 * space, count as no comment.
 */
import { expect, test } from 'vitest';
import { hasComment } from './play_list_item';

test.each([
  [null, false],
  [' ', false],
  ['#Ludorin', false],
  ['#LUDORIN\n', false],
  ['What a finish! #Ludorin', true],
])('a play with the notes %j has a comment: %s', (notes, expected) => {
  expect(hasComment({ notes })).toBe(expected);
});
