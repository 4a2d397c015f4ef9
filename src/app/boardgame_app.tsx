/*
 * Puts the day, the application object and the Redux store into contexts around the whole
 * interface, then draws the stack of pages and the snack bar inside the theme. The theme comes
 * from the preferences in the store.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { Provider } from 'react-redux';
import type { Store } from 'redux';
import { type App, AppContext, TodayContext, useApp } from '#/app/app';
import { SnackBarView } from '#/app/snack_bar_view';
import { StackView } from '#/app/stack_view';
import { AppThemeProvider } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { getDateStringDB, now } from '#/extensions/date_time';
import { tableChanges } from '#/services/database/table_changes';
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
  // The snapshot is a string, so notifications on the same day compare equal and draw nothing
  // again. A new `Date` object would differ at each comparison.
  const today = useSyncExternalStore(tableChanges.subscribe, () => getDateStringDB(now()));
  useEffect(() => {
    // Screen readers choose their voice by it, and browsers what they offer to translate.
    document.documentElement.lang = lang;
  }, [lang]);
  return (
    <TodayContext value={today}>
      <AppContext value={app}>
        <Provider store={app.store as Store}>
          <Themed />
        </Provider>
      </AppContext>
    </TodayContext>
  );
}

/**
 * A component of its own, because `useApp` throws unless `AppContext` is provided further up.
 */
function Themed() {
  const { appTheme, appIndexColorTheme } = useViewModel(MainViewModel);
  const { keyValueStore } = useApp().platform;
  return (
    <AppThemeProvider choice={appTheme} colorIndex={appIndexColorTheme} store={keyValueStore}>
      <StackView />
      <SnackBarView />
    </AppThemeProvider>
  );
}
