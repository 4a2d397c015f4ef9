import type { App } from '#/app/app';
import type { Reading } from '#/lists/reading';
import type { AppState } from '#/store/app_state';

/**
 * Selects from the state what a view shows, and offers the operations of the user. It knows no view, so tests
 * run it without a browser.
 */
export type ViewModel<Shown extends object, Operations extends object> = Readonly<{
  select: (state: AppState) => Shown;
  /** The readings that the view needs. They run again whenever the log has changed. */
  reads?: readonly Reading<unknown, App>[];
  /** Called once for each mounted view. */
  operations: (app: App) => Operations;
}>;
