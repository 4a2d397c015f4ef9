import type { App } from '#/app/app';
import { offerNewVersions } from '#/app/new_version';
import { listOfTools } from '#/platform/assets';
import { LogsModule } from '#/platform/logs_module';
import { tableChanges } from '#/services/database/table_changes';
import { keepHomeReady } from '#/ui/dashboard/viewmodels/dashboard_container_view_model';

/** Work that would hold up the first screen, its code included. */
export function doWhatCanWait(app: App): void {
  // Without it, the application still works while there is a connection.
  offerNewVersions(app).catch(() => {});
  keepHomeReady(app);
  app.repository.maintenanceService.secureChanges().catch(LogsModule.logErrorToDataBase);
  // A page that is left open overnight. While nobody looks at it, phones stop its timers.
  app.platform.page.onReturn(tableChanges.lookAgain);
  setInterval(tableChanges.lookAgain, 60_000);
  // Pages of plays need it. During the first visit, the service worker does not answer for this page yet.
  app.platform.assets.readText(listOfTools).catch(LogsModule.logErrorToDataBase);
}
