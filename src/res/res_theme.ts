import type { CSSProperties } from 'react';
import { contrast, lightened, manipulateColor } from '#/extensions/color';
import { grey, type Hue } from '#/res/hues';

/** The text styles of the application, by what they are for. Each is a class of `theme.css`. */
export type ResStyle =
  | 'normal'
  | 'small'
  | 'nano'
  | 'big'
  | 'headline5'
  | 'title'
  | 'titleGame'
  | 'extrabig'
  | 'preferenceTitle'
  | 'preferenceCategory'
  | 'dashboardTitle';

/** The colours that differ from user to user and from page to page. All others stand in `theme.css`. */
export type Theme = Readonly<{
  dark: boolean;
  /** The background of pages and dialogs. */
  surface: string;
  /** For all that stands out: texts can have it on the surface, and the surface's colour on it. */
  primary: string;
  accent: string;
}>;

const theme = (dark: boolean, surface: string, color: Hue, accent: Hue): Theme => ({
  dark,
  surface,
  primary: readable({ dark, surface }, color[500]),
  accent: accent[500],
});

export const ResTheme = {
  lightTheme: (color: Hue, accent: Hue): Theme => theme(false, grey[50], color, accent),
  darkTheme: (color: Hue, accent: Hue): Theme => theme(true, '#16202a', color, accent),
};

/** The theme's colours for the style sheets of all that stands in an element. */
export const themeVariables = ({ primary, accent }: Theme): CSSProperties =>
  ({ '--primary': primary, '--accent': accent }) as CSSProperties;

/** The colour, made darker or lighter until a text in it can be read on the theme's surface. */
export function readable(
  { dark, surface }: Pick<Theme, 'dark' | 'surface'>,
  color: string,
): string {
  let shown = color;
  for (let step = 1; step < 10 && contrast(shown, surface) < 4.5; step++) {
    shown = dark ? lightened(color, step / 10) : manipulateColor(color, 1 - step / 10);
  }
  return shown;
}
