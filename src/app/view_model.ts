import type { App } from '#/app/app';
import type { Reading } from '#/lists/reading';
import type { AppState } from '#/store/app_state';

/**
 * What a view shows, as a pure selection from the state, and what the user can do there. It knows no
 * view, so that a test drives it without a browser.
 */
export type ViewModel<Shown extends object, Operations extends object> = Readonly<{
  select: (state: AppState) => Shown;
  /** What it has to read for that. It is read again whenever the log has changed. */
  reads?: readonly Reading<unknown, App>[];
  /** Called once for each mounted view. */
  operations: (app: App) => Operations;
}>;
