/*
 * Turns the app into a set of ready-made questions, each a function that takes only a message and
 * resolves to the user's answer. Icon and title are fixed beforehand, so the code that asks needs
 * to know nothing of dialogs.
 */
import type { App } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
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

/**
 * Unlike confirmImportant, this passes on the dialog's result as it is, without turning a missing
 * answer into a no.
 */
const decide =
  ({ navigator, texts }: App, icon: IconName, title: TextKey) =>
  (message: string) =>
    navigator.push(SimpleAlertDecisionDialog, { icon, title: texts.text(title), message });

/** Questions that an import from BGG may ask. */
export const importQuestions = (app: App) => ({
  confirm: confirmImportant(app),
  isMe: decide(app, 'face', 'it_me'),
  usesBgg: decide(app, 'sync', 'bgg'),
});
