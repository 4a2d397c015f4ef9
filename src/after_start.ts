import type { App } from '#/app/app';
import { offerNewVersions } from '#/app/new_version';
import { keepHomeReady } from '#/ui/dashboard/viewmodels/dashboard_container_view_model';

/** Work that would hold up the first screen, its code included. */
export function doWhatCanWait(app: App): void {
  offerNewVersions(app);
  keepHomeReady(app);
}
