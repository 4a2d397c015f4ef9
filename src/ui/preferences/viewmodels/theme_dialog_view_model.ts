/*
 * Reads and stores the two choices behind the theme dialogs, the theme and the index of its
 * colour. Each view model selects one preference and dispatches one action, so neither dialog
 * needs to know about the other.
 */
import type { App } from '#/app/app';
import type { AppTheme } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { AppColorThemePreferenceAction, AppThemePreferenceAction } from '#/store/preferences';

export const ThemeDialogViewModel = {
  select: ({ preferences }: AppState) => ({ appTheme: preferences.appTheme }),
  operations: ({ store }: App) => ({
    setTheme: (theme: AppTheme) => store.dispatch(AppThemePreferenceAction(theme)),
  }),
};

export const ThemeColorDialogViewModel = {
  select: ({ preferences }: AppState) => ({ appIndexColorTheme: preferences.appIndexColorTheme }),
  operations: ({ store }: App) => ({
    setColor: (index: number) => store.dispatch(AppColorThemePreferenceAction(index)),
  }),
};
