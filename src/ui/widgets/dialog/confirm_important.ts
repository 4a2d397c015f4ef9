import type { App } from '#/app/app';
import {
  SimpleAlertDecisionDialog,
  SimpleAlertDialog,
} from '#/ui/widgets/dialog/simple_alert_dialog';

/** For what cannot be taken back easily. */
const confirmImportant =
  ({ navigator, texts }: App) =>
  async (message: string): Promise<boolean> => {
    const title = texts.text('important');
    const isSure = await navigator.push(SimpleAlertDialog, { icon: 'warning', title, message });
    return isSure ?? false;
  };

/** Questions that an import from BGG may ask first. */
export const importQuestions = (app: App) => ({
  confirm: confirmImportant(app),
  isMe: (message: string) =>
    app.navigator.push(SimpleAlertDecisionDialog, {
      icon: 'face',
      title: app.texts.text('it_me'),
      message,
    }),
});
