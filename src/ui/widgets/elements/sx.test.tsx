/*
 * Checks when two looks may share a class, by drawing a `Box` to a string and comparing the
 * markup. Nothing here looks at the CSS rules themselves.
 */
import { type Theme, ThemeProvider } from '@mui/material';
import { amber, blue, red } from '@mui/material/colors';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { ResTheme } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';
import type { Sx } from '#/ui/widgets/elements/sx';

const usual = ResTheme.lightTheme(blue, amber);
const others = {
  dark: ResTheme.darkTheme(blue, amber),
  'another main colour': ResTheme.lightTheme(red, amber),
  'another accent': ResTheme.lightTheme(blue, red),
};

/**
 * Without a second argument it draws in the light blue theme, the one that each case with another
 * theme is compared to.
 */
const draw = (sx: Sx, theme = usual) =>
  renderToStaticMarkup(
    <ThemeProvider theme={theme}>
      <Box sx={sx} />
    </ThemeProvider>,
  );

const main = ({ palette }: Theme) => palette.primary.main;

test.each<[keyof typeof others, Sx]>([
  ['dark', { color: 'text.primary' }],
  ['another main colour', { color: 'primary.contrastText' }],
  ['another main colour', { '&:hover': { bgcolor: main } }],
  ['another main colour', [false, theme => ({ color: main(theme) })]],
  ['another accent', { borderColor: 'secondary.main' }],
])('a look that follows the theme gets another class with %s (%#)', (theme, sx) => {
  expect(draw(sx, others[theme])).not.toBe(draw(sx));
});

// Both themes are light and the look names no colour, so `describe` gives `light{p:1;}` twice.
test('pages of all colours share the class of a look that has none', () => {
  expect(draw({ p: 1 }, others['another main colour'])).toBe(draw({ p: 1 }));
});

// The quotes keep the first pair apart, `{p:1;}` and `{p:"1";}`; the braces the second, `{&
// b:{p:1;};m:1;}` and `{& b:{p:1;m:1;};}`.
test.each<[Sx, Sx]>([
  [{ p: 1 }, { p: '1' }],
  [{ '& b': { p: 1 }, m: 1 }, { '& b': { p: 1, m: 1 } }],
])('%j is not taken for %j', (one, other) => {
  expect(draw(one)).not.toBe(draw(other));
});
