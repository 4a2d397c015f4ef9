import { ThemeProvider, useTheme } from '@mui/material';
import { type ReactNode, useMemo } from 'react';
import { contrastColor } from '#/extensions/color';
import { readable } from '#/res/res_theme';

/** Gives the buttons and other controls of a page its own colour, like that of a game's cover. */
export function PageTheme({ color, children }: { color: string; children: ReactNode }) {
  const theme = useTheme();
  const pageTheme = useMemo(() => {
    const primary = { ...theme.palette.primary, main: color, contrastText: contrastColor(color) };
    return { ...theme, palette: { ...theme.palette, primary } };
  }, [theme, color]);
  const variables = useMemo(() => ({ '--primary': readable(theme, color) }), [theme, color]);
  return (
    <ThemeProvider theme={pageTheme}>
      <div style={{ display: 'contents', ...variables }}>{children}</div>
    </ThemeProvider>
  );
}
