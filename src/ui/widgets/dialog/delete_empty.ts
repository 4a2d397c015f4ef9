/*
 * Handles the clean-up of unused items: it either tells the user that there is nothing to delete,
 * or asks and then runs the deletion that the caller supplies.
 */
import type { App } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { deletion } from '#/ui/widgets/dialog/ask_to_delete';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/** Asks before all those go that no play refers to, or says that there are none. */
export async function deleteEmpty(
  { navigator, texts }: App,
  title: TextKey,
  count: number,
  deleteAll: () => Promise<void>,
): Promise<void> {
  // With nothing to delete there is nothing to decide, so the notice has no cancel button and
  // deleteAll is not called.
  if (count === 0) {
    await navigator.push(SimpleAlertDialog, {
      icon: 'delete',
      title: texts.text(title),
      message: texts.text('delete_no_empty_items_msg'),
      showCancel: false,
    });
    return;
  }
  const isSure = await navigator.push(SimpleAlertDialog, {
    ...deletion,
    title: texts.text(title),
    message: texts.replaceText('delete_empty_items_msg', '%%ITEMS%%', count),
  });
  // Awaited, so the caller continues after the deletion has ended and also receives its failure.
  if (isSure) await deleteAll();
}
