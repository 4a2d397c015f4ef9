/*
 * Reads and sets which counters the dashboard shows. Each type finds its preference key in
 * searchGameTypes, for reading as for writing, so a tick changes just the counter it belongs to.
 */
import type { App } from '#/app/app';
import { SearchGameType } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { DashboardItemsPreferenceAction } from '#/store/preferences';
import { searchGameTypes } from '#/store/search_game_types';

export const ItemsDashboardViewModel = {
  select: ({ preferences }: AppState) => ({
    shown: SearchGameType.filter(type => preferences[searchGameTypes[type].dashboard]),
  }),
  operations: ({ store }: App) => ({
    show: (type: SearchGameType, isShown: boolean) =>
      store.dispatch(
        DashboardItemsPreferenceAction({ [searchGameTypes[type].dashboard]: isShown }),
      ),
  }),
};
