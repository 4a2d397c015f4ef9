import { unstable_forceFrameRate } from 'scheduler';
import type { App } from '#/app/app';
import { offerNewVersions } from '#/app/new_version';
import { keepHomeReady } from '#/ui/dashboard/viewmodels/dashboard_container_view_model';

/** What would hold up the first screen, its code included. */
export function doWhatCanWait(app: App): void {
  // A page is drawn in pieces, with a look at the screen after each. By default these are so short that
  // on a slow phone the looks take nearly as long as the drawing.
  unstable_forceFrameRate(20);
  offerNewVersions(app);
  keepHomeReady(app);
}
