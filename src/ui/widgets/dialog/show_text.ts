import type { App } from '#/app/app';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';

/** Shows a longer text, to be read only. */
export const showText = ({ navigator }: App, title: string, message: string): void =>
  void navigator.push(SimpleAlertDialog, {
    icon: 'info',
    title,
    message,
    showCancel: false,
    textAlign: 'left',
  });

/** In test mode, the menu of a page offers to show all that is stored of its item. */
export function showRecordItem(app: App, getText: () => string): AnimatedButtonContent {
  const label = app.texts.text('info');
  return { label, icon: 'info', onPressed: () => showText(app, label, getText()) };
}
