/*
 * Checks the text helpers of './string': reading dates, folding names for search and sorting, and
 * turning stored codes into members of the enumerations. The tables of names pair a text with what
 * a user may type or with its sort key. Tests that feed in unreadable dates silence
 * `console.error`, since such a text is logged as well as turned into null.
 */
import { expect, test, vi } from 'vitest';
import * as Text from './string';

test('dates are read in both stored forms, others are logged and give nothing', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(Text.getDateTime('2024-03-07')).toBe('2024-03-07 00:00:00');
  expect(Text.getDateTime('2024-03-07 18:05:09')).toBe('2024-03-07 18:05:09');
  expect(log).not.toHaveBeenCalled();
  // '2024-02-30' and '0000-00-00' have the right form but name no day, so the form alone is not
  // enough.
  expect(['07/03/2024', '2024-02-30', '', '0000-00-00'].map(Text.getDateTime)).toEqual(
    Array(4).fill(null),
  );
  expect(log).toHaveBeenCalledTimes(4);
  log.mockRestore();
});

test('the dates of threads keep the day they are written with', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  // Hours and minutes are taken over and the seconds dropped, so 23:04:05 becomes 23:04:00. The
  // offset is not applied, or the day could change.
  expect(Text.getDateByString('Thu, 14 Jun 2007 23:04:05 +0000')).toBe('2007-06-14 23:04:00');
  // 'anF' does occur in the joined month names, at index 1, across Jan and Feb. That makes the
  // month 1 / 3 + 1, a fraction, which no date can hold.
  expect(Text.getDateByString('Thu, 14 anF 2007 23:04:05 +0000')).toBeNull();
  expect(Text.getDateByString('soon')).toBeNull();
  log.mockRestore();
});

test.each([
  [' Ñandú: El Juego! ', 'nandu'],
  ['Catan – Das Spiel', 'catan – das'],
  ['Catan - Seafarers', 'CATAN SEAFARERS'],
  ['Höfðingi', 'hofdingi'],
  ['Łódź', 'lodz'],
  ['Tigris & Euphrates', 'tigris &'],
  ['Ёлка', 'елка'],
])('%s is found by %s', (name, query) => {
  // Both sides are folded, so a sign such as the & of 'tigris &' disappears from the query as well
  // as from the name.
  expect(Text.prepareToSearch(name)).toContain(Text.prepareToSearch(query));
});

test.each([
  ['Straße', 'STRASSE'],
  ['Œuvre', 'oeuvre'],
  ['Ærø', 'aero'],
  ['Łódź', 'lodz'],
  ['Þórr', 'thorr'],
  ['Đà Nẵng', 'da nang'],
  ['Altın', 'altin'],
])('%s is found by %s', (name, query) => {
  expect(Text.prepareToSearch(name)).toBe(Text.prepareToSearch(query));
});

test('every accented letter has its plain one', () => {
  expect(
    Text.removeDiacritics('ÀÁÂÃÄÅàáâãäåÒÓÔÕÖØòóôõöøÈÉÊËèéêëÇçÐÌÍÎÏìíîïÙÚÛÜùúûüÑñŠšŸÿýŽž'),
  ).toBe('AAAAAAaaaaaaOOOOOOooooooEEEEeeeeCcDIIIIiiiiUUUUuuuuNnSsYyyZz');
});

test.each([
  ['The Castles', 'Castles'],
  ['¡Las Vegas!', 'Vegas'],
  ['An Age', 'Age'],
  ['Theatre', 'Theatre'],
  ['A', 'A'],
  ['The A Team', 'A Team'],
])('%s is sorted as %s', (name, key) => {
  // An article goes only if a space follows it, which keeps 'Theatre' and 'A', and only one goes:
  // 'The A Team' keeps its A.
  expect(Text.prepareToSort(name)).toBe(key);
});

test('stored codes of challenges, unknown ones included', () => {
  expect(['games_x_times', 'next_h_index', 'max_avg_score', ''].map(Text.toChallengeType)).toEqual([
    'GAMES_X_TIMES',
    'NEXT_H_INDEX',
    'MAX_AVG_SCORE',
    'MAX_AVG_SCORE',
  ]);
  // Codes are compared with the members in lower case, so 'FRIENDS' in capitals counts as unknown
  // and falls back to LOCAL.
  expect(['public', 'FRIENDS'].map(Text.toChallengeRegion)).toEqual(['PUBLIC', 'LOCAL']);
  expect(['by_mechanic', '?'].map(Text.toTemplateLocalChallenge)).toEqual([
    'BY_MECHANIC',
    'PLAY_WITH_BBF',
  ]);
});
