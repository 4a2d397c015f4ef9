import type { App } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/** Asks before all those go that no play refers to, or says that there are none. */
export async function deleteEmpty(
  { navigator, texts }: App,
  title: TextKey,
  count: number,
  deleteAll: () => Promise<void>,
): Promise<void> {
  const message =
    count === 0
      ? texts.text('delete_no_empty_items_msg')
      : texts.replaceText('delete_empty_items_msg', '%%ITEMS%%', count);
  const isSure = await navigator.push(SimpleAlertDialog, {
    icon: 'delete',
    title: texts.text(title),
    message,
    showCancel: count > 0,
  });
  if (isSure && count > 0) await deleteAll();
}
