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
  /** The name for screen readers if there is no title. */
  label?: string;
  message?: string | undefined;
  /** The present input: if it has changed, going back asks first. */
  edited: unknown;
  /** Closes the dialog with the edited value. */
  save: () => void;
  /** The action of the enter key; it saves unless given. */
  enter?: () => void;
  /** Whether the input is complete. */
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
