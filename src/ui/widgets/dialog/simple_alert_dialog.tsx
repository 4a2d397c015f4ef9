import type { Close } from '#/app/dialog';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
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
  showCancel = true,
  okLabel = 'ok',
  cancelLabel = 'cancel',
  ...content
}: Props) {
  return (
    <ScaffoldDialog
      close={close}
      badge={<Icon name={icon} size={70} />}
      actions={[
        { text: okLabel, result: () => true },
        ...(showCancel ? [{ text: cancelLabel, result: () => false }] : []),
      ]}
      {...content}
    />
  );
}

type DecisionProps = Pick<Props, 'close' | 'icon' | 'title' | 'message'>;

/** A question to answer with yes or no. Its result is true, false, or null when the user goes back. */
export const SimpleAlertDecisionDialog = (props: DecisionProps) => (
  <SimpleAlertDialog {...props} okLabel="yes" cancelLabel="no" />
);
