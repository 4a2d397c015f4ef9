/*
 * Supplies the country services kept in the ads state, and an operation that switches the
 * development preference on.
 */
import type { App } from '#/app/app';
import type { AppState } from '#/store/app_state';
import { DevPreferencesAction } from '#/store/preferences';

export const AboutViewModel = {
  select: ({ ads }: AppState) => ({ countryServices: ads.countryServices }),

  operations: ({ store }: App) => ({
    showDevelopment: () => void store.dispatch(DevPreferencesAction(true)),
  }),
};
