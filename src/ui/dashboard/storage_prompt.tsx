import { type ReactNode, useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { LogsModule } from '#/platform/logs_module';
import { PromptBar } from '#/ui/dashboard/prompt_bar';
import { StoragePromptViewModel } from '#/ui/dashboard/viewmodels/storage_prompt_view_model';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/late_dialogs';

/**
 * Some browsers delete the data of a page that is not opened for a while. As soon as there are plays to lose,
 * the user is told how to keep them. Other notices wait until then.
 */
export function StoragePrompt({ children }: { children: ReactNode }) {
  const { navigator, texts } = useApp();
  const { isDue, isSafe, hide } = useViewModel(StoragePromptViewModel);
  const [isInDanger, setInDanger] = useState(false);
  useEffect(() => {
    if (isDue) isSafe().then(safe => setInDanger(!safe), LogsModule.logErrorToDataBase);
  }, [isDue, isSafe]);
  if (!isDue || !isInDanger) return children;
  const help = async () => {
    const wantsBackup = await navigator.push(SimpleAlertDialog, {
      icon: 'security',
      title: texts.text('storage_help_title'),
      message: texts.text('storage_help_msg'),
      okLabel: 'create_backup',
      cancelLabel: 'close',
      textAlign: 'left',
    });
    hide();
    if (wantsBackup) void navigator.push('/preferences-backup');
  };
  return (
    <PromptBar
      message={texts.text('storage_prompt')}
      action={texts.text('storage_prompt_help')}
      onAction={help}
      onClose={hide}
    />
  );
}
