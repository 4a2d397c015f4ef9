import {
  type CSSProperties,
  createContext,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useMemo,
} from 'react';
import { keepTheme } from '#/app/last_theme';
import { useMediaQuery } from '#/app/use_media_query';
import type { AppTheme } from '#/models/enumerations';
import type { KeyValueStore } from '#/platform/key_value_store';
import { ResColors } from '#/res/res_colors';
import { ResTheme, readable, type Theme, themeVariables } from '#/res/res_theme';

const themeOf = (dark: boolean, colorIndex: number): Theme => {
  const build = dark ? ResTheme.darkTheme : ResTheme.lightTheme;
  return build(ResColors.getThemeColor(colorIndex), ResColors.getThemeAccentColor(colorIndex));
};

const ThemeContext = createContext(themeOf(false, 0));

/** For code that calculates with colours or passes them on. Everything else uses the CSS variables. */
export const useTheme = (): Theme => useContext(ThemeContext);

type Props = {
  choice: AppTheme;
  /** Among the colours that the user can choose. */
  colorIndex: number;
  /** Keeps the theme for the next start. */
  store?: KeyValueStore;
  children: ReactNode;
};

/** Sets the colours of the whole page. */
export function AppThemeProvider({ choice, colorIndex, store, children }: Props) {
  const deviceIsDark = useMediaQuery('(prefers-color-scheme: dark)');
  const dark = choice === 'SYSTEM' ? deviceIsDark : choice === 'DARK';
  const theme = useMemo(() => themeOf(dark, colorIndex), [dark, colorIndex]);
  useLayoutEffect(() => {
    const root = document.documentElement;
    root.dataset.theme = dark ? 'dark' : 'light';
    for (const [name, color] of Object.entries(themeVariables(theme))) {
      root.style.setProperty(name, color);
    }
    if (store) void keepTheme(store, choice === 'SYSTEM' ? '' : root.dataset.theme);
  }, [choice, dark, theme, store]);
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}

/**
 * A style that sets the main colour for an element and its content. Without a colour, they keep that of the
 * page.
 */
export function useOwnColor(color: string | undefined): CSSProperties | undefined {
  const theme = useTheme();
  return color ? themeVariables({ ...theme, primary: readable(theme, color) }) : undefined;
}

/** Gives the buttons and other controls of a page its own colour, like that of a game's cover. */
export function PageTheme({ color, children }: { color: string; children: ReactNode }) {
  const theme = useTheme();
  const pageTheme = useMemo(() => ({ ...theme, primary: readable(theme, color) }), [theme, color]);
  return (
    <ThemeContext value={pageTheme}>
      <div style={{ display: 'contents', ...themeVariables(pageTheme) }}>{children}</div>
    </ThemeContext>
  );
}
