/*
 * Checks the order in which namesOf joins the names of a team.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { testPlayer } from '#/models/test_records';
import { namesOf } from './team_names';

test('an anonymous player stands behind the capitalised names of a team', () => {
  // The sort keys are 'ZZ', 'ana' and 'Bea'; capitals compare before small letters, hence Bea, the
  // anonymous player, ana.
  const players = [
    testPlayer(1, { name: '', isAnonymous: true }),
    testPlayer(2, { name: 'ana' }),
    testPlayer(3, { name: 'Bea' }),
  ];
  const team = { team: 1, players, winner: null, score: null };
  expect(namesOf(testTexts('en'), team)).toBe('Bea, Anonymous player, ana');
});
