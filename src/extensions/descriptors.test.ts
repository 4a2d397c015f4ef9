/*
 * Checks the titles and subtitles that the section descriptors give, with `testTexts` as the
 * source of words. The English expectations are exact, so new wording in the localization has to
 * be changed here too.
 */
import { expect, test } from 'vitest';
import { languages } from '#/localizations/boardgame_localizations';
import { testTexts } from '#/localizations/test_texts';
import { BoardgameTab } from '#/models/enumerations';
import * as boardgameTab from './boardgame_tab';
import * as gameTabs from './game_tabs';

const texts = testTexts('en');

test('a section with a count tells it, also when it is 0', () => {
  expect(boardgameTab.getSubtitle(texts, 'PLAYERS', 0)).toBe('0 in total');
  expect(boardgameTab.getSubtitle(texts, 'GAMES', 12)).toBe('See your games');
  expect(boardgameTab.getSubtitle(texts, 'MORE', 12)).toBe('');
});

// Runs once per language. Comparing the names that are too long with an empty list makes a failure
// print them; 11 characters still pass.
test.each(languages)('every section has a name in %s that fits into the bar', language => {
  const names = BoardgameTab.map(tab => boardgameTab.getShortTitle(testTexts(language), tab));
  expect(names.filter(name => name.length > 11)).toEqual([]);
});

test('the publisher section bears the name of the publisher', () => {
  expect(gameTabs.getTitle(texts, 'INFO_PUBLISHER', 'info')).toBe('info');
  expect(gameTabs.getTitle(texts, 'INFO_PUBLISHER')).toBe('-');
});
