/*
 * Reads the code of the chosen language from the preferences and stores a new one, passed on as it
 * is, by dispatching an action.
 */
import type { App } from '#/app/app';
import type { AppState } from '#/store/app_state';
import { SelectLangPreferencesAction } from '#/store/preferences';

export const LanguageDialogViewModel = {
  select: ({ preferences }: AppState) => ({ locale: preferences.locale }),
  operations: ({ store }: App) => ({
    selectLang: (code: string) => store.dispatch(SelectLangPreferencesAction(code)),
  }),
};
