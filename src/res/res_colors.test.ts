import { expect, test } from 'vitest';
import { languages } from '#/localizations/boardgame_localizations';
import { testTexts } from '#/localizations/test_texts';
import { ResColors } from '#/res/res_colors';

test('a pawn keeps its colour when the user changes the language', () => {
  const english = testTexts('en');
  for (const language of languages) {
    for (const [index, stored] of ResColors.getMeepleColors(testTexts(language)).entries()) {
      const found = ResColors.getMeepleColorByName(english, stored.name);
      expect(found, `${stored.name} (${language})`).toEqual(
        ResColors.getMeepleColors(english)[index],
      );
    }
  }
  expect(ResColors.getMeepleColorByName(english, 'black')).toBeNull();
  expect(ResColors.getMeepleColorByName(english, '')).toBeNull();
});

test('new players get opaque colours as the database keeps them', () => {
  expect(ResColors.getColors().join(' ')).toBe(
    'ffffc107 fff44336 ff4caf50 ffff9800 ff2196f3 ff009688 ff9e9e9e ff00bcd4 ' +
      'ff795548 ff3f51b5 ff9c27b0 ffe91e63 ff673ab7 ffff5722 ffcddc39',
  );
});

test('a new player gets the colour that the fewest have', () => {
  const colors = ResColors.getColors();
  const taken = [...colors, ...colors.slice(0, 3)].map(color => ({ color }));
  expect(ResColors.getFreeColor([])).toBe(colors[0]);
  expect(ResColors.getFreeColor(taken)).toBe(colors[3]);
  expect(ResColors.getFreeColor(taken.filter(({ color }) => color !== colors[7]))).toBe(colors[7]);
});

test('an unknown theme colour falls back to blue', () => {
  const blue = ResColors.getThemeColor(0);
  expect(blue[500]).toBe('#2196f3');
  expect([-1, 10].map(ResColors.getThemeColor)).toEqual([blue, blue]);
  expect([-1, 10].map(ResColors.getThemeAccentColor)).toEqual([blue, blue]);
  expect(ResColors.getThemeAccentColor(9)[500]).toBe('#3f51b5');
});

test('only the podium has medals', () => {
  expect([0, 1, 2, 3, 4].map(place => ResColors.getColorByPosition(place, '#fafafa'))).toEqual([
    '#fafafa',
    '#efb810',
    '#c0c0c0',
    '#cd7f32',
    '#fafafa',
  ]);
});

test('a finished meeting shows as finished even while it is marked active', () => {
  expect(ResColors.getColorMettingByData(true, true)).toBe('#ff4a3b');
  expect(ResColors.getColorMettingByData(false, true)).toBe('#4caf50');
  expect(ResColors.getColorMettingByData(false, false)).toBe('#2196f3');
});
