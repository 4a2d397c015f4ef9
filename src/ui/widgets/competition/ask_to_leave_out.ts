import type { App } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/**
 * Whether these may leave a competition, where they have something that does not come back with them.
 * `message` says what.
 */
export async function askToLeaveOut(
  { navigator, texts }: App,
  leaving: readonly Readonly<{ name: string }>[],
  message: TextKey,
): Promise<boolean> {
  if (leaving.length === 0) return true;
  const names = leaving.map(({ name }) => name).join(', ');
  const isSure = await navigator.push(SimpleAlertDialog, {
    icon: 'warning',
    title: texts.replaceText('leave_out_title', '%%NAMES%%', names),
    message: texts.text(message),
  });
  return isSure ?? false;
}
