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
 * Starts a job and lets the user watch it, or says that another one has to end first. The job may have a
 * question before it sets to work. Gives its result.
 */
export async function followJob(app: App, start: () => Promise<JobResult>): Promise<JobResult> {
  const { progress, texts } = app;
  let isShown = false;
  const show = () => {
    if (isShown || !progress.progress.workingInBackground) return;
    isShown = true;
    void watchJob(app, DownloadingBGGDialog);
  };
  const follow = () => {
    const stop = progress.subscribe(show);
    return start().finally(stop);
  };
  const result = progress.progress.workingInBackground ? 'busy' : await follow();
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
  /** Why it waits, or how it has ended. Otherwise it is the name of one game after the other. */
  const isNews = !job.workingInBackground || job.cancel !== null;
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
        { text: job.workingInBackground ? 'continue_using_app' : 'ok', enabled: !mustWait },
        ...(job.cancel ? [{ text: 'cancel', run: cancel } as const] : []),
      ]}
    >
      <div className={css.job}>
        <div role="status" className={css.said}>
          {!job.workingInBackground && (
            <Icon
              name={job.failed ? 'error' : 'check_circle'}
              size={48}
              color={job.failed ? red[500] : green[500]}
            />
          )}
          <Typography variant="big">{title}</Typography>
          {isNews && <Typography variant="normal">{subtitle}</Typography>}
        </div>
        {!isNews && (
          <Typography variant="normal" noWrap className={css.step}>
            {subtitle}
          </Typography>
        )}
        {counted && (
          <>
            <BarProgressBackground
              label={title}
              percentage={(itemsDownloaded * 100) / itemsForDownloading}
            />
            <Typography variant="small">
              {itemsDownloaded}/{itemsForDownloading}
            </Typography>
          </>
        )}
      </div>
    </ScaffoldDialog>
  );
}
