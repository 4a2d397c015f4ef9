import type { ReactNode } from 'react';
import type { IconName } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useAskBeforeLosing } from '#/ui/widgets/dialog/use_ask_before_leaving';
import css from '#/ui/widgets/inputs/edit_dialog.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  icon?: IconName;
  /** Stands above the dialog in place of an icon. */
  badge?: ReactNode;
  title?: string;
  /** What screen readers call a dialog without a title. */
  label?: string;
  message?: string | undefined;
  /** What is entered by now: whoever goes back is asked if it has changed. */
  edited: unknown;
  /** Closes the dialog with the edited value. */
  save: () => void;
  /** What the enter key of the phone's keyboard does; it saves unless given. */
  enter?: () => void;
  /** What has been entered so far can be saved. */
  canSave?: boolean;
  children: ReactNode;
};

/** The frame of the dialogs that edit one value. */
export function EditDialog({
  icon = 'edit',
  badge = <Icon name={icon} size={56} />,
  title,
  label,
  message,
  edited,
  save,
  enter = save,
  canSave = true,
  children,
}: Props) {
  useAskBeforeLosing(edited);
  return (
    <ScaffoldDialog
      badge={badge}
      {...(title ? { title } : {})}
      {...(label ? { label } : {})}
      message={message}
      actions={[{ text: 'ok', run: save, enabled: canSave }, { text: 'cancel' }]}
    >
      <form
        noValidate
        onSubmit={event => {
          event.preventDefault();
          if (canSave) enter();
        }}
        // Room for the frame around the field that has the focus.
        className={css.form}
      >
        {children}
        {/* Without it the enter key does nothing where there are two fields. */}
        <button type="submit" hidden />
      </form>
    </ScaffoldDialog>
  );
}
