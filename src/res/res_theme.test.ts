/*
 * Holds the colours of both themes to a contrast of at least 4.5 against the page's surface.
 */
import { expect, test } from 'vitest';
import { contrast } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import { ResColors } from '#/res/res_colors';
import { ResTheme, readable } from '#/res/res_theme';

test.each(['lightTheme', 'darkTheme'] as const)(
  'in the %s, texts can be read in every colour that people choose',
  name => {
    // The ten indexes cover the ten pairs of theme colours; a higher one would only test the
    // fallback, blue.
    const themes = Array.from({ length: 10 }, (_, index) =>
      ResTheme[name](ResColors.getThemeColor(index), ResColors.getThemeAccentColor(index)),
    );
    const faint = themes.flatMap(theme =>
      [
        theme.primary,
        ...ResColors.getColors().map(color => readable(theme, toColor(color) ?? '')),
      ].filter(color => contrast(color, theme.surface) < 4.5),
    );
    expect(faint).toEqual([]);
  },
);
