import { useContext, useEffect, useSyncExternalStore } from 'react';
import { type App, useApp } from '#/app/app';
import { EntryIdContext, useClose } from '#/app/entry';
import { showSnackbar } from '#/app/feedback';
import type { JobResult } from '#/modules/bgg_task_module';
import { green, red } from '#/res/hues';
import { tableChanges } from '#/services/database/table_changes';
import { BarProgressBackground } from '#/ui/widgets/decoration/bar_progress_background';
import css from '#/ui/widgets/dialog/downloading_bgg_dialog.module.css';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { tellFailure, watchJob } from '#/ui/widgets/dialog/watch_job';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * Lets the user watch a job that has just been started, or says that another one has to end first.
 * The job may have a question before it sets to work. Gives its result.
 */
export async function followJob(app: App, job: Promise<JobResult>): Promise<JobResult> {
  const { progress, texts } = app;
  let isShown = false;
  const show = () => {
    if (isShown || !progress.progress.workingInBackground) return;
    isShown = true;
    void watchJob(app, DownloadingBGGDialog);
  };
  const stop = progress.subscribe(show);
  show();
  const result = await job.finally(stop);
  if (result === 'busy') showSnackbar(app, texts.text('job_busy'), { error: true });
  tellFailure(app, result);
  return result;
}

/**
 * Follows the long job that is running. The job goes on when the dialog is closed, which the user may do
 * once nothing can be lost by it.
 */
export function DownloadingBGGDialog() {
  const app = useApp();
  const { subscribe } = app.progress;
  const job = useSyncExternalStore(subscribe, () => app.progress.progress);
  const { title, subtitle, itemsDownloaded, itemsForDownloading, mustWait } = job;
  const close = useClose();
  const cancel = () => {
    close();
    job.cancel?.();
  };
  const counted = itemsDownloaded !== null && itemsForDownloading !== null;
  const { navigator } = app;
  const id = useContext(EntryIdContext);
  useEffect(
    () => (mustWait ? navigator.guard(id, async () => false) : undefined),
    [navigator, id, mustWait],
  );
  // Until the job ends, the user has what is already there, however the dialog was closed.
  useEffect(() => () => tableChanges.release(), []);
  return (
    <ScaffoldDialog
      label={title}
      badge={<Icon name="sync" size={56} />}
      actions={[
        { text: 'continue_using_app', enabled: !mustWait },
        ...(job.cancel ? [{ text: 'cancel', run: cancel } as const] : []),
      ]}
    >
      <div role="status" className={css.job}>
        {!job.workingInBackground && (
          <div>
            {job.failed ? (
              <Icon name="error" size={48} color={red[500]} />
            ) : (
              <Icon name="check_circle" size={48} color={green[500]} />
            )}
          </div>
        )}
        <Typography variant="big">{title}</Typography>
        {/* The dialog shall not jump with every game; why a job waits, and how it ended, shows whole. */}
        <Typography
          variant="normal"
          noWrap={job.workingInBackground && !job.cancel}
          className={css.step}
        >
          {subtitle}
        </Typography>
        {counted && (
          <>
            <BarProgressBackground percentage={(itemsDownloaded * 100) / itemsForDownloading} />
            <Typography variant="small">
              {itemsDownloaded}/{itemsForDownloading}
            </Typography>
          </>
        )}
      </div>
    </ScaffoldDialog>
  );
}
