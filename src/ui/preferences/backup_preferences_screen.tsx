/*
 * Creates backups, lists those that are kept and restores one from a file. Each row first opens a
 * dialog or a file picker, and nothing happens if that gives no result. A choice from the list of
 * backups is carried out through the table of actions at the end, and a file picked by hand goes
 * to the same restore function, so both ways ask for confirmation first.
 */
import { type App, useApp } from '#/app/app';
import { showErrorSnackbar, showGenericErrorSnackbar, showSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { createBackup } from '#/modules/create_backup';
import { LogsModule } from '#/platform/logs_module';
import type { BackupType } from '#/services/backup/backup_files';
import { BackupTypeDialog } from '#/ui/preferences/backup_type_dialog';
import { BackupsDialog } from '#/ui/preferences/backups_dialog';
import { PreferenceItem } from '#/ui/preferences/preference_items';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { followJob } from '#/ui/widgets/dialog/downloading_bgg_dialog';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { List } from '#/ui/widgets/elements/list';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { Screen } from '#/ui/widgets/frames/screen';

export function BackupPreferencesScreen() {
  const app = useApp();
  const { navigator, platform, texts } = app;
  // The flag drives the loading state of the first row. Only the work itself is wrapped, not the
  // dialog that asks for the kind.
  const [isCreating, keep] = useBusy((kind: BackupType) => keepBackup(app, kind));

  const create = async () => {
    const kind = await navigator.push(BackupTypeDialog);
    if (kind) await keep(kind);
  };
  const view = async () => {
    const choice = await navigator.push(BackupsDialog);
    // The dialog gives back the name of an action, which is a key of the table below. By the time
    // a user can choose, the module has run to its end and the table is filled.
    if (choice) await actions[choice.action](app, choice.file);
  };
  const chooseFile = async () => {
    // An empty selection leaves the file undefined, and nothing is restored.
    const [file] = await platform.mediaPicker.pickFiles(['.json', '.zip', '.tar']);
    if (file) await restore(app, file);
  };

  return (
    <Screen title={texts.text('backup')}>
      <List>
        <PreferenceItem
          icon="backup"
          title={texts.text('create_backup')}
          subtitle={texts.text('create_backup_msg')}
          loading={isCreating}
          onPressed={create}
        />
        <PreferenceItem
          icon="list"
          title={texts.text('view_backups')}
          subtitle={texts.text('view_backups_msg')}
          onPressed={view}
        />
        <PreferenceItem
          icon="restore"
          title={texts.text('ludorin_backup')}
          subtitle={texts.text('ludorin_backup_msg')}
          onPressed={chooseFile}
        />
      </List>
    </Screen>
  );
}

async function keepBackup(app: App, kind: BackupType): Promise<void> {
  // Taken before the long work starts, so that it can be asked afterwards whether the user is
  // still here. If not, a short message replaces the dialog, which would otherwise open over
  // something else.
  const isHere = stillHere(app);
  try {
    const file = await createBackup(app, kind);
    // Not awaited: the backup is done at this point, and this function ends without waiting for
    // the answer to the dialog.
    if (isHere()) void offerToShare(app, file);
    else showSnackbar(app, app.texts.text('backup_created'));
  } catch (error) {
    // The error is logged and shown but not thrown again, so the caller sees a normal end.
    LogsModule.logErrorToDataBase(error);
    showErrorSnackbar(app, error);
  }
}

/** Browsers may clear what they keep for a page, so the way out of the device is offered at once. */
async function offerToShare(app: App, file: File): Promise<void> {
  const { navigator, texts } = app;
  const isWanted = await navigator.push(SimpleAlertDialog, {
    icon: 'backup',
    title: texts.text('backup'),
    message: texts.text('backup_created'),
    okLabel: 'share',
    cancelLabel: 'close',
  });
  if (isWanted) await share(app, file);
}

const share = ({ platform, texts }: App, file: File): Promise<unknown> =>
  platform.sharing.share({ title: texts.text('share_backup'), files: [file] });

async function restore(app: App, file: File): Promise<void> {
  const isSure = await app.navigator.push(SimpleAlertDialog, {
    icon: 'restore',
    title: app.texts.text('restore_backup'),
    message: app.texts.text('restore_backup_msg'),
  });
  // The job is handed over as a function, so it is not started here but by what follows it.
  if (isSure) await followJob(app, () => BGGTaskModule.performRestoreBackupLudorin(app, file));
}

async function deleteBackup(app: App, { name }: File): Promise<void> {
  if (!(await askToDelete(app, 'delete_backup', 'delete_backup_msg'))) return;
  try {
    // The store finds a backup by its name, so the content of the file is not needed.
    await app.platform.fileStore.delete(name);
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    showGenericErrorSnackbar(app);
  }
}

/**
 * The keys must match the actions that BackupsDialog offers. This has to stay below the constant
 * for sharing, which cannot be read before its own line has run; the other two are hoisted
 * functions.
 */
const actions = { share, restore, delete: deleteBackup };
