import type { App } from '#/app/app';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/** For what cannot be taken back easily. */
export const confirmImportant =
  ({ navigator, texts }: App) =>
  async (message: string): Promise<boolean> => {
    const title = texts.text('important');
    const isSure = await navigator.push(SimpleAlertDialog, { icon: 'warning', title, message });
    return isSure ?? false;
  };
