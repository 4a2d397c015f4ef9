import { CssBaseline, ThemeProvider, useMediaQuery } from '@mui/material';
import type { Store } from '@reduxjs/toolkit';
import { useEffect, useMemo } from 'react';
import { Provider } from 'react-redux';
import { type App, AppContext, useApp } from '#/app/app';
import { SnackBarView } from '#/app/snack_bar_view';
import { StackView } from '#/app/stack_view';
import { keepSurface } from '#/app/surface';
import { useViewModel } from '#/app/use_view_model';
import { ResColors } from '#/res/res_colors';
import { ResTheme } from '#/res/res_theme';
import type { AppState } from '#/store/app_state';

const MainViewModel = {
  select: ({ preferences }: AppState) => ({
    appTheme: preferences.appTheme,
    appIndexColorTheme: preferences.appIndexColorTheme,
  }),
  operations: () => ({}),
};

/** The root view: everything below it can reach the store, the texts and the navigator. */
export function BoardgameApp({ app }: { app: App }) {
  const { lang } = app.texts;
  useEffect(() => {
    // Screen readers choose their voice by it, and browsers what they offer to translate.
    document.documentElement.lang = lang;
  }, [lang]);
  return (
    <AppContext value={app}>
      <Provider store={app.store as Store}>
        <Themed />
      </Provider>
    </AppContext>
  );
}

function Themed() {
  const { appTheme, appIndexColorTheme } = useViewModel(MainViewModel);
  const deviceIsDark = useMediaQuery('(prefers-color-scheme: dark)', { noSsr: true });
  const dark = appTheme === 'SYSTEM' ? deviceIsDark : appTheme === 'DARK';
  const theme = useMemo(() => {
    const build = dark ? ResTheme.darkTheme : ResTheme.lightTheme;
    return build(
      ResColors.getThemeColor(appIndexColorTheme),
      ResColors.getThemeAccentColor(appIndexColorTheme),
    );
  }, [dark, appIndexColorTheme]);
  const { keyValueStore } = useApp().platform;
  const surface = theme.palette.background.default;
  useEffect(() => keepSurface(keyValueStore, surface), [keyValueStore, surface]);
  return (
    <ThemeProvider theme={theme}>
      <CssBaseline enableColorScheme />
      <StackView />
      <SnackBarView />
    </ThemeProvider>
  );
}
