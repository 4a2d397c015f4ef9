import type { App } from '#/app/app';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/** Asks whether a game that was lent is back. */
export const askIfReturned = async (
  { navigator, texts }: App,
  { name }: Readonly<{ name: string }>,
): Promise<boolean> =>
  (await navigator.push(SimpleAlertDialog, {
    icon: 'folder_open',
    title: name,
    message: texts.text('delete_games_lent_msg'),
    okLabel: 'yes',
    cancelLabel: 'no',
  })) === true;
