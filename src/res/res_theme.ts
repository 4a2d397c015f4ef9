import type { Color } from '@mui/material';
import { grey, red } from '@mui/material/colors';
import {
  createTheme,
  darken,
  getContrastRatio,
  getLuminance,
  lighten,
  type Theme,
} from '@mui/material/styles';
import { contrastColor } from '#/extensions/color';
import { fontFamily } from '#/res/font_family';

/** The text styles of the application, by what they are for: `<Typography variant="big">`. */
const styles = {
  normal: { size: 14, strong: false },
  small: { size: 13, strong: false },
  nano: { size: 11, strong: false },
  big: { size: 18, strong: true },
  headline5: { size: 16, strong: true },
  title: { size: 20, strong: true },
  titleGame: { size: 22, strong: true },
  extrabig: { size: 22, strong: true, weight: 900 },
  preferenceTitle: { size: 16, strong: true, weight: 700 },
  preferenceCategory: { size: 14, strong: true },
  dashboardTitle: { size: 16, strong: true, weight: 700 },
} as const satisfies Record<string, { size: number; strong: boolean; weight?: number }>;

export type ResStyle = keyof typeof styles;

declare module '@mui/material/styles' {
  interface TypographyVariants extends Record<ResStyle, React.CSSProperties> {}
  interface TypographyVariantsOptions extends Partial<Record<ResStyle, React.CSSProperties>> {}
}

const surfaces = { light: grey[50], dark: '#16202a' };
const dividers = { light: 'rgba(0, 0, 0, 0.12)', dark: 'rgba(255, 255, 255, 0.12)' };
const controls = {
  light: { '--icon': '#0000008a', '--disabled': '#00000042', '--hover': '#0000000a' },
  dark: { '--icon': '#ffffff', '--disabled': '#ffffff4d', '--hover': '#ffffff14' },
};
const texts = {
  light: { primary: '#000000', secondary: 'rgba(0, 0, 0, 0.87)' },
  dark: { primary: '#ffffff', secondary: 'rgba(255, 255, 255, 0.7)' },
};

function theme(mode: 'light' | 'dark', color: Color, accent: Color): Theme {
  const surface = surfaces[mode];
  const text = texts[mode];
  const primary = readableOn(surface, color[500]);
  const focusRing = {
    outline: `2px solid ${primary}`,
    outlineOffset: -2,
  };
  const typography = Object.fromEntries(
    Object.entries(styles).map(([name, { size, strong, ...rest }]) => [
      name,
      {
        fontFamily,
        fontSize: `${size / 16}rem`,
        fontWeight: 'weight' in rest ? rest.weight : 400,
        lineHeight: 1.4,
        color: strong ? text.primary : text.secondary,
      },
    ]),
  );
  return createTheme({
    motion: { reducedMotion: 'system' },
    palette: {
      mode,
      primary: { ...color, main: color[500], contrastText: contrastColor(color[500]) },
      secondary: { ...accent, main: accent[500], contrastText: contrastColor(accent[500]) },
      error: { main: readableOn(surface, red[500]), contrastText: '#ffffff' },
      background: { default: surface, paper: surface },
      text,
      divider: dividers[mode],
    },
    typography: { fontFamily, ...typography },
    components: {
      // The text styles are classes, and style sheets have the colours as variables.
      MuiCssBaseline: {
        styleOverrides: {
          ':root': {
            '--surface': surface,
            '--primary': primary,
            '--text': text.primary,
            '--soft-text': text.secondary,
            '--divider': dividers[mode],
            '--focus': primary,
            ...controls[mode],
          },
          ...Object.fromEntries(
            Object.entries(typography).map(([name, style]) => [`.${name}`, style]),
          ),
        },
      },
      // The library's controls show the focus of the keyboard as our own buttons do.
      MuiButtonBase: {
        styleOverrides: {
          root: {
            '&.Mui-focusVisible::after': {
              content: '""',
              position: 'absolute',
              inset: 0,
              zIndex: 1,
              borderRadius: 'inherit',
              pointerEvents: 'none',
              boxShadow: `inset 0 0 0 3px ${surface}`,
              ...focusRing,
            },
          },
        },
      },
      MuiSlider: { styleOverrides: { thumb: { '&.Mui-focusVisible': focusRing } } },
    },
  });
}

export const ResTheme = {
  lightTheme: (color: Color, accent: Color): Theme => theme('light', color, accent),
  darkTheme: (color: Color, accent: Color): Theme => theme('dark', color, accent),
};

/** The colour, made darker or lighter until a text in it can be read on the theme's surface. */
export function readable({ palette }: Theme, color: string): string {
  return readableOn(palette.background.default, color);
}

function readableOn(surface: string, color: string): string {
  const change = getLuminance(surface) > 0.5 ? darken : lighten;
  let shown = color;
  for (let step = 1; step < 10 && getContrastRatio(shown, surface) < 4.5; step++) {
    shown = change(color, step / 10);
  }
  return shown;
}
