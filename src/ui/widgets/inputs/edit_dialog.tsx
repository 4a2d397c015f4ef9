import { type ReactNode, useState } from 'react';
import type { IconName } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import css from '#/ui/widgets/inputs/edit_dialog.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  icon?: IconName;
  title?: string;
  /** What screen readers call a dialog without a title. */
  label?: string;
  message?: string | undefined;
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
  title,
  label,
  message,
  save,
  enter = save,
  canSave = true,
  children,
}: Props) {
  const [isBegun, setIsBegun] = useState(false);
  useAskBeforeLeaving(isBegun);
  return (
    <ScaffoldDialog
      badge={<Icon name={icon} size={56} />}
      {...(title ? { title } : {})}
      {...(label ? { label } : {})}
      message={message}
      actions={[{ text: 'ok', stay: true, run: save, enabled: canSave }, { text: 'cancel' }]}
    >
      <form
        noValidate
        onInput={() => setIsBegun(true)}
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
