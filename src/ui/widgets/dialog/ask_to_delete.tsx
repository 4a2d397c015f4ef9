import type { App } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { red } from '#/res/hues';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/** What a question looks like that costs something. */
export const deletion = { icon: 'delete', okLabel: 'delete', color: red[500] } as const;

/** Whether the user is sure. What is deleted does not come back. */
export async function askToDelete(
  { navigator, texts }: App,
  title: TextKey = 'delete',
  message: TextKey = 'delete_generic_msg',
): Promise<boolean> {
  const isSure = await navigator.push(SimpleAlertDialog, {
    ...deletion,
    title: texts.text(title),
    message: texts.text(message),
  });
  return isSure ?? false;
}
