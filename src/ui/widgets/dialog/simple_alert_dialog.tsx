import type { Close } from '#/app/dialog';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import css from '#/ui/widgets/dialog/simple_alert_dialog.module.css';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  close: Close<boolean>;
  icon: IconName;
  title: string;
  message: string;
  showCancel?: boolean;
  okLabel?: TextKey;
  cancelLabel?: TextKey;
  color?: string;
  textAlign?: 'center' | 'left';
};

/**
 * A message to confirm or to take note of. Its result is true after OK, false after Cancel, and null
 * when the user goes back.
 */
export function SimpleAlertDialog({
  close,
  icon,
  title,
  message,
  showCancel = true,
  okLabel = 'ok',
  cancelLabel = 'cancel',
  color,
  textAlign = 'center',
}: Props) {
  return (
    <ScaffoldDialog
      color={color}
      badge={<Icon name={icon} size={70} />}
      title={title}
      actions={[
        { text: okLabel, stay: true, run: () => close(true) },
        ...(showCancel ? [{ text: cancelLabel, stay: true, run: () => close(false) }] : []),
      ]}
    >
      <Typography variant="normal" component="p" align={textAlign} className={css.text}>
        {message}
      </Typography>
    </ScaffoldDialog>
  );
}

type DecisionProps = Pick<Props, 'close' | 'icon' | 'title' | 'message'>;

/** A question to answer with yes or no. Its result is true, false, or null when the user goes back. */
export function SimpleAlertDecisionDialog({ close, icon, title, message }: DecisionProps) {
  return (
    <ScaffoldDialog
      badge={<Icon name={icon} size={70} />}
      title={title}
      actions={[
        { text: 'yes', stay: true, run: () => close(true) },
        { text: 'no', stay: true, run: () => close(false) },
      ]}
    >
      <Typography variant="normal" component="p" align="center" className={css.text}>
        {message}
      </Typography>
    </ScaffoldDialog>
  );
}
