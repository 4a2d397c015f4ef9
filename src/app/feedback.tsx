import type { App } from '#/app/app';
import type { SnackBar } from '#/app/snack_bars';
import type { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { LogsModule } from '#/platform/logs_module';
import { green, red } from '#/res/hues';
import { storageErrorText } from '#/services/storage_error';
import { SelectListDialog } from '#/ui/widgets/dialog/late_dialogs';

/** Shows a message at the bottom of the screen. */
export function showSnackbar(
  { snackBars }: App,
  text: string,
  {
    color = green[500],
    error = false,
    ...rest
  }: { color?: string; error?: boolean } & Pick<SnackBar, 'icon' | 'action'> = {},
): void {
  snackBars.show({ text, color: error ? red[700] : color, ...rest });
}

export function showGenericErrorSnackbar(app: App): void {
  showSnackbar(app, app.texts.text('error_message'), { error: true });
}

/** Shows an error, with a hint if the user can do something about it. */
export function showErrorSnackbar(app: App, error: unknown): void {
  showSnackbar(app, app.texts.text(storageErrorText(error) ?? 'error_message'), { error: true });
}

/** Opens a page or a mail address outside of the application. */
export function launchUrlOrShowSnackbar(app: App, address: string): void {
  try {
    app.platform.links.open(address);
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    showSnackbar(app, app.texts.text('url_error'), { error: true });
  }
}

/** Opens the place where questions about a game's rules are answered; of several the user chooses. */
export async function launchRulesOrShowSnackbar(
  app: App,
  { chat }: RulesChatAIState,
): Promise<void> {
  const items = chat.map(({ lang }) => lang);
  const title = app.texts.text('language');
  const position =
    chat.length > 1 ? await app.navigator.push(SelectListDialog, { title, items }) : 0;
  const link = position === null ? null : chat[position];
  if (link) launchUrlOrShowSnackbar(app, link.url);
}
