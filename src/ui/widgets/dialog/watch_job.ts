import type { ComponentType } from 'react';
import type { App } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import type { JobResult } from '#/modules/bgg_task_module';
import { tableChanges } from '#/services/database/table_changes';

/** How many dialogs show the running job. */
let open = 0;

/** Another job would take the place of what the dialog says. */
export const isJobShown = (): boolean => open > 0;

/** Opens the dialog that follows the running job. */
export async function watchJob({ navigator }: App, dialog: ComponentType): Promise<void> {
  open += 1;
  await navigator.push(dialog);
  open -= 1;
  // The daily refresh may have waited for it.
  tableChanges.lookAgain();
}

/** Says why a job has failed or did not do all, unless the user reads it in the dialog. */
export function tellFailure(app: App, result: JobResult): void {
  const { title, subtitle, failed } = app.progress.progress;
  const isIncomplete = result === 'completed' && subtitle !== '';
  if ((result !== 'failed' && !isIncomplete) || isJobShown()) return;
  showSnackbar(app, [title, subtitle].filter(Boolean).join(': '), { error: failed });
}
