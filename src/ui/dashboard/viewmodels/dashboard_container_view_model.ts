import type { App } from '#/app/app';
import { updateMettingsAndActive } from '#/lists/mettings';
import { updateMe } from '#/lists/players';
import { updateColletions, updateLastPlays } from '#/lists/plays';
import { DashboardSpaces } from '#/models/enumerations';
import { loadBGGUserId } from '#/modules/bgg_account';
import type { AppState } from '#/store/app_state';
import { LoadingDashboardAction } from '#/store/dashboard';

export const DashboardContainerViewModel = {
  select: ({ dashboard, preferences, collectionBGG }: AppState) => ({
    loading: dashboard.loading,
    /** Plays may be there without a collection: their games need not be in it. */
    isEmpty: dashboard.collection.countGames === 0 && dashboard.plays.length === 0,
    logged: collectionBGG.logged,
    order: preferences.orderDashboard.flatMap(index => DashboardSpaces[index] ?? []),
  }),

  operations: (app: App) => ({
    async refresh() {
      // A slow connection holds nothing else up.
      void loadBGGUserId(app);
      try {
        await Promise.all([
          updateMe(app),
          updateLastPlays(app),
          updateColletions(app),
          updateMettingsAndActive(app),
        ]);
      } finally {
        app.store.dispatch(LoadingDashboardAction(false));
      }
    },
  }),
};
