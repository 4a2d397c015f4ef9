import type { App } from '#/app/app';
import { reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import type { AppState } from '#/store/app_state';
import { confirmImportant, importQuestions } from '#/ui/widgets/dialog/confirm_important';
import { SimpleAlertDecisionDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

export const UploadBGGViewModel = {
  select: ({ updateBGG, preferences }: AppState) => ({
    comparison: updateBGG,
    test: preferences.test,
  }),

  operations: (app: App) => ({
    /** After a failure there is nothing to show, and BGG may answer by now. */
    async reload() {
      const { loading, logged } = app.store.getState().updateBGG;
      if (!loading && !logged) await reloadInfoForUpdateBGG(app);
    },
    upload: () =>
      BGGTaskModule.performUploadBGG(app, confirmImportant(app), message =>
        app.navigator.push(SimpleAlertDecisionDialog, {
          icon: 'warning',
          title: app.texts.text('important'),
          message,
        }),
      ),
    download: () => BGGTaskModule.performDownloadBGG(app, importQuestions(app)),
  }),
};
