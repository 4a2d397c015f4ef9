/*
 * Checks two things that a game's page derives from its stored row: the one-line summary and the
 * accent colour. The games are built through `fromRepository`, so they have the shape that the app
 * works with.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';

/**
 * Starts from an empty row, so a test names just the columns it is about.
 */
const game = (values: Partial<GameRepository> = {}) =>
  GameState.fromRepository({ ...GameRepository.empty(), name: 'Catan', ...values });

test('the summary names what is known', () => {
  const known = game({
    minPlayers: 2,
    maxPlayers: 4,
    minPlayTime: 60,
    maxPlayTime: 60,
    minAge: 10,
    averageweight: 2.314,
    average: 7,
    yearPublished: 1995,
  });
  // Equal play times shrink to a single "60", and the weight 2.314 is cut to two decimals.
  expect(GameState.getDescription(testTexts(), known)).toBe(
    '2–4 players · 60 min · 10+ · 1995 · Weight 2.31 · Average 7',
  );
  // Zero and null both count as unknown, and their parts drop out together with the separators.
  const unknown = { yearPublished: null, maxPlayers: 0, maxPlayTime: null, minAge: 0 };
  expect(GameState.getDescription(testTexts(), game(unknown))).toBe('');
});

test('the accent colour can be read on a dark and on a light page', () => {
  const theme = (mode: string) => ({ dark: mode === 'dark', primary: '#102030' });
  const coloured = game({ mutedColor: 'ff203040', darkMutedColor: 'ff010203' });
  // On a dark page the muted colour is brightened by 1.8: 0x20 is 32, and 32 × 1.8 = 57.6 rounds
  // to 58, or 0x3a. The leading "ff" is the alpha and is dropped.
  expect(GameState.getMutedColorByTheme(coloured, theme('dark'))).toBe('#3a5673');
  expect(GameState.getMutedColorByTheme(coloured, theme('light'))).toBe('#010203');
  // Without colours of its own the game takes the theme's primary colour, unbrightened even when
  // dark.
  expect(GameState.getMutedColorByTheme(game(), theme('dark'))).toBe('#102030');
  expect(GameState.getMutedColorByTheme(game(), theme('light'))).toBe('#102030');
});
