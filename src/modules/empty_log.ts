import { moveChosenPlayers } from '#/modules/chosen_players';
import type { Services } from '#/modules/services';
import { ForgetLogDashboardAction } from '#/store/dashboard';
import { ForgetCountsMiniAppsAction } from '#/store/mini_apps';
import { DailyBGGSyncAction } from '#/store/preferences';
import { together } from '#/store/together';

/** Deletes all games and plays, and what was kept or drawn because of them. */
export async function emptyLog(services: Services): Promise<void> {
  const { repository, files, store } = services;
  await repository.transaction(async tx => {
    await tx.backupService.deleteAll();
    await tx.cacheService.deleteAllCaches();
  });
  moveChosenPlayers(services, () => null);
  store.dispatch(
    together(
      ForgetLogDashboardAction(),
      ForgetCountsMiniAppsAction(),
      // It would bring the log back the next day.
      DailyBGGSyncAction(false),
    ),
  );
  await files.deleteImagesOfLog();
}
