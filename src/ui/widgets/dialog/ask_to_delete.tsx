import type { App } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { red } from '#/res/hues';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/** The look of questions before a deletion. */
export const deletion = { icon: 'delete', okLabel: 'delete', color: red[500] } as const;

/** Asks before a deletion that cannot be undone. */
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
