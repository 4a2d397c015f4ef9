import type { App } from '#/app/app';
import { readIfChanged } from '#/app/keep_current';
import { Visibility } from '#/app/visibility';
import { idle } from '#/app/when_idle';
import { updateMe } from '#/lists/players';
import { updateColletions, updateLastPlays } from '#/lists/plays';
import { reading } from '#/lists/reading';
import { DashboardSpaces } from '#/models/enumerations';
import { getBGGUser } from '#/modules/bgg_user';
import { LogsModule } from '#/platform/logs_module';
import { tableChanges } from '#/services/database/table_changes';
import type { AppState } from '#/store/app_state';
import { LoadingDashboardAction } from '#/store/dashboard';

/** Whether there is anything to show; each space reads the rest of what it shows. */
const readLog = reading(['BoardGame', 'Plays', 'Player'], async (app: App) => {
  // The plays come last: an empty page fills with them, and would show numbers that nobody has counted.
  try {
    await Promise.all([updateMe, updateColletions].map(list => readIfChanged(app, list)));
    await readIfChanged(app, updateLastPlays);
  } finally {
    app.store.dispatch(LoadingDashboardAction(false));
  }
});

const readHome = reading(readLog.tables, (app: App) => {
  // The home page waits neither for this code nor for BGG's answer.
  if (getBGGUser(app)) {
    import('#/modules/bgg_account')
      .then(({ loadBGGUserId }) => loadBGGUserId(app))
      .catch(LogsModule.logErrorToDataBase);
  }
  return readLog(app);
});

/**
 * The next start shows the home page as it was last read, before the log is open. So it has to know of a
 * play that was logged, or an owner who was named, while another page covers it.
 */
export function keepHomeReady(app: App): void {
  const uncovered = { ...app, visibility: new Visibility() };
  tableChanges.subscribe(async () => {
    await idle();
    readIfChanged(uncovered, readLog).catch(LogsModule.logErrorToDataBase);
  });
}

export const DashboardContainerViewModel = {
  select: ({ dashboard, preferences, collectionBGG }: AppState) => ({
    loading: dashboard.loading,
    /** Plays may be there without a collection: their games need not be in it. */
    isEmpty: dashboard.collection.countGames === 0 && dashboard.plays.length === 0,
    logged: collectionBGG.logged,
    order: preferences.orderDashboard.flatMap(index => DashboardSpaces[index] ?? []),
  }),

  reads: [readHome],

  operations: () => ({}),
};
