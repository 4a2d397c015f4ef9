import type { App } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/** Whether the user is sure. What is deleted does not come back. */
export async function askToDelete(
  { navigator, texts }: App,
  title: TextKey = 'delete',
  message: TextKey = 'delete_generic_msg',
): Promise<boolean> {
  const isSure = await navigator.push(SimpleAlertDialog, {
    icon: 'delete',
    title: texts.text(title),
    message: texts.text(message),
    okLabel: 'delete',
  });
  return isSure ?? false;
}
