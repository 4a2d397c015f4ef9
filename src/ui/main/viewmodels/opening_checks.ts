import type { App } from '#/app/app';
import { showErrorSnackbar, showSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import { getDateStringDB, now } from '#/extensions/date_time';
import { isDue } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import { isSameUser } from '#/models/same_user';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { getBGGUser } from '#/modules/bgg_user';
import { readCollection } from '#/modules/collection';
import { DownloadServerModule } from '#/modules/download_server_module';
import { measurePictures } from '#/modules/jobs/measure_pictures';
import { LogsModule } from '#/platform/logs_module';
import { tableChanges } from '#/services/database/table_changes';
import { storageErrorText } from '#/services/storage_error';
import {
  InstalledDateAction,
  LastSyncDateAction,
  VersionAppPreferenceAction,
} from '#/store/preferences';
import { sendChangesOnReturn, startSendingChanges } from '#/sync/start_sending';
import { openSharedPhotos } from '#/ui/sharing_preview/open_shared_photos';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { isJobShown, tellFailure } from '#/ui/widgets/dialog/watch_job';
import { keepBegunPlay } from '#/ui/widgets/plays/begun_play';
import { resumeNewPlay } from '#/ui/widgets/plays/open_new_play';

export async function runOpeningChecks(app: App): Promise<void> {
  const { store, platform } = app;
  const { installedDate, versionApp } = store.getState().preferences;
  const { version } = platform.appInfo;
  if (installedDate === null) store.dispatch(InstalledDateAction(now()));
  await resumeAtHome(app).catch(LogsModule.logErrorToDataBase);
  // New users get no news, as everything is new to them.
  if (versionApp === null || (versionApp !== version && (await tellNews(app)))) {
    store.dispatch(VersionAppPreferenceAction(version));
  }
  void prepareCollection(app).catch(LogsModule.logErrorToDataBase);
  void openSharedPhotos(app).catch(error => {
    LogsModule.logErrorToDataBase(error);
    if (storageErrorText(error)) showErrorSnackbar(app, error);
  });
  void reportInterruptedRestore(app).catch(LogsModule.logErrorToDataBase);
  sendChangesOnReturn(app);
  await completeExchange(app);
  repeatEachDay(app);
  await syncDailyBGG(app);
}

/** The section of the games and the search for one then open at once, with covers in their own shapes. */
async function prepareCollection(app: App): Promise<void> {
  const games = await readCollection(app, { onlyVisible: false });
  const isNew = ({ urlThumb, widthImage }: GameState) =>
    widthImage === 0 && urlThumb?.startsWith('http');
  if (games.some(isNew)) await measurePictures(app);
}

/** Whoever has opened something else by now goes on with the next "New play". */
async function resumeAtHome(app: App): Promise<void> {
  const { navigator, store } = app;
  await keepBegunPlay(app);
  await resumeNewPlay(
    app,
    () => navigator.stack.length === 1 && store.getState().tab === 'DASHBOARD',
  );
}

/** Gives false if the user has opened something else by now, and is to hear of it at the next start. */
async function tellNews(app: App): Promise<boolean> {
  const isWanted = stillHere(app);
  const { NewVersionDialog, hasNews } = await import('#/ui/widgets/dialog/new_version_dialog');
  if (!hasNews(app.platform.appInfo.version)) return true;
  if (!isWanted()) return false;
  void app.navigator.push(NewVersionDialog);
  return true;
}

/** Continues an import or upload that was interrupted when the application was closed. */
async function completeExchange(app: App): Promise<void> {
  const username = await app.repository.bggNotesService.getUnfinishedImport();
  if (isSameUser(username, getBGGUser(app)?.username)) {
    showSnackbar(app, app.texts.text('import_goes_on'), { icon: 'sync' });
    void BGGTaskModule.performDownloadBGG(app).then(result => tellFailure(app, result));
  } else {
    startSendingChanges(app);
  }
}

/** The log itself is never restored by half: it is the old one or the new one, whose photos come last. */
async function reportInterruptedRestore({ repository, navigator, progress, texts }: App) {
  // The user may have begun to restore one by now.
  if (progress.progress.workingInBackground) return;
  const { pendingService } = repository;
  const isPending = async (task: 'restoreLog' | 'restorePictures') =>
    (await pendingService.getPending(task)).length > 0;
  const isOldLog = await isPending('restoreLog');
  if (!isOldLog && !(await isPending('restorePictures'))) return;
  const opensBackups = await navigator.push(SimpleAlertDialog, {
    icon: 'restore',
    title: texts.text(isOldLog ? 'restore_not_done' : 'restore_interrupted'),
    message: texts.text(isOldLog ? 'restore_not_done_msg' : 'restore_interrupted_msg'),
    okLabel: 'restore',
  });
  await pendingService.deletePending('restoreLog');
  await pendingService.deletePending('restorePictures');
  if (opensBackups) await navigator.push('/preferences-backup');
}

/** An application may stay open for weeks. */
function repeatEachDay(app: App): void {
  let day = today();
  tableChanges.subscribe(() => {
    void syncDailyBGG(app).catch(LogsModule.logErrorToDataBase);
    if (day === today()) return;
    day = today();
    // Some offers have ended.
    void DownloadServerModule.loadFromServer(app).catch(LogsModule.logErrorToDataBase);
  });
}

const today = () => getDateStringDB(now());

async function syncDailyBGG(app: App): Promise<void> {
  const { store, repository, platform, progress } = app;
  if (!isDue(store.getState().preferences.lastSyncDate)) return;
  const isInTheWay = progress.progress.workingInBackground || isJobShown();
  if (isInTheWay || !platform.page.isVisible()) return;
  // First, so that a refresh that fails is not tried again all day.
  store.dispatch(LastSyncDateAction(now()));
  await repository.cacheService.deleteOldCaches();
  await BGGTaskModule.performUpdateDatabaseDailyFromBGG(app);
  const { preferences, collectionBGG } = store.getState();
  if (collectionBGG.logged && preferences.dailyBGGSync) {
    // The user did not ask for it, and it runs again tomorrow, so a failure is not reported.
    void BGGTaskModule.performDownloadBGG(app);
  }
}
