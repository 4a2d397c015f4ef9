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
declare module '@mui/material/Typography' {
  interface TypographyPropsVariantOverrides extends Record<ResStyle, true> {}
}

const surfaces = { light: grey[50], dark: '#16202a' };
const dividers = { light: 'rgba(0, 0, 0, 0.12)', dark: 'rgba(255, 255, 255, 0.12)' };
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
      // For the first screen and the rows of long lists: `<b className="headline5">` is drawn faster than
      // a `<Typography>`, and style sheets have the colours as variables.
      MuiCssBaseline: {
        styleOverrides: {
          ':root': {
            '--surface': surface,
            '--primary': primary,
            '--text': text.primary,
            '--soft-text': text.secondary,
            '--divider': dividers[mode],
          },
          ...Object.fromEntries(
            Object.entries(typography).map(([name, style]) => [`.${name}`, style]),
          ),
        },
      },
      // The focus of the keyboard looks the same everywhere. It lies above pictures, and its inner line
      // tells it from surfaces of any colour.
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
      MuiInputBase: { styleOverrides: { root: { '&.Mui-focused': focusRing } } },
      // Large enough for a finger.
      MuiIconButton: {
        defaultProps: { disableFocusRipple: true },
        styleOverrides: { root: { width: 48, height: 48, flexShrink: 0 } },
      },
      MuiFab: { defaultProps: { disableFocusRipple: true } },
      MuiCheckbox: { defaultProps: { disableFocusRipple: true } },
      MuiSwitch: { defaultProps: { disableFocusRipple: true } },
      MuiButton: {
        defaultProps: { disableElevation: true, disableFocusRipple: true },
        styleOverrides: {
          root: ({ theme, ownerState: { variant, color } }) => {
            const shape = {
              textTransform: 'none',
              minHeight: 48,
              borderRadius: 24,
            } as const;
            if (color !== 'primary') return shape;
            const main = readable(theme, theme.palette.primary.main);
            return {
              ...shape,
              ...(variant === 'contained'
                ? {
                    paddingInline: 24,
                    color: surface,
                    backgroundColor: main,
                    '&:hover': { backgroundColor: main },
                  }
                : { color: main }),
            };
          },
        },
      },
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
