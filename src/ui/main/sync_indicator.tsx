/*
 * Draws its button from the app's shared progress object, which lives outside React, so that the
 * button comes and goes as background work starts and ends.
 */
import { useSyncExternalStore } from 'react';
import { useApp } from '#/app/app';
import css from '#/ui/main/sync_indicator.module.css';
import { DownloadingBGGDialog } from '#/ui/widgets/dialog/late_dialogs';
import { watchJob } from '#/ui/widgets/dialog/watch_job';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Turns while a long job runs, and shows how far it is when tapped. */
export function SyncIndicator() {
  const app = useApp();
  const { progress, texts } = app;
  // React compares the progress object by identity, so a change shows only if a new object takes
  // its place.
  const { workingInBackground } = useSyncExternalStore(progress.subscribe, () => progress.progress);
  if (!workingInBackground) return null;
  return (
    <IconButton
      color="inherit"
      aria-label={texts.text('synchronizing')}
      onClick={() => watchJob(app, DownloadingBGGDialog)}
      className={css.turning}
    >
      <Icon name="sync" />
    </IconButton>
  );
}
