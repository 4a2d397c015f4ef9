/*
 * Serves a dialog that compares the log with BGG and then uploads or downloads. The comparison is
 * read from the store through select and not returned by reload. Both transfers are tasks that are
 * given a way to put questions to the user.
 */
import type { App } from '#/app/app';
import { keepInfoForUpdateBGG, reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import type { AppState } from '#/store/app_state';
import { deletion } from '#/ui/widgets/dialog/ask_to_delete';
import { importQuestions } from '#/ui/widgets/dialog/confirm_important';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

export const UploadBGGViewModel = {
  select: ({ updateBGG, preferences }: AppState) => ({
    comparison: updateBGG,
    test: preferences.test,
  }),

  operations: (app: App) => ({
    /** Compares anew each time the dialog opens. */
    async reload() {
      // While a comparison is loading, no second one is started, and the promise resolves without
      // waiting for the first.
      if (!app.store.getState().updateBGG.loading) await reloadInfoForUpdateBGG(app);
    },
    /** The same if something has changed here since. */
    keep: () => keepInfoForUpdateBGG(app),
    // The task calls back with its message and gets the promise of the dialog's answer. Title,
    // message and cancelLabel have to come after the spread, so that they win over entries of the
    // same name in deletion.
    upload: () =>
      BGGTaskModule.performUploadBGG(app, message =>
        app.navigator.push(SimpleAlertDialog, {
          ...deletion,
          title: app.texts.text('important'),
          message,
          cancelLabel: 'upload',
        }),
      ),
    download: () => BGGTaskModule.performDownloadBGG(app, importQuestions(app)),
  }),
};
