import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import type { IconName } from '#/res/res_icons';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { ValueField } from '#/ui/widgets/inputs/value_field';

type Props = {
  close: Close<string>;
  icon: IconName;
  defaultName?: string;
  message?: string;
  /** The result of an emptied field. Without it, a text is required. */
  emptied?: string;
};

/** Asks for a text. Its result is null when the user cancels. */
export function EditTextDialog({ close, icon, defaultName = '', message, emptied }: Props) {
  const texts = useTexts();
  const [name, setName] = useState(defaultName);
  const label = message || texts.text('text');
  return (
    <EditDialog
      icon={icon}
      label={label}
      message={message}
      edited={name}
      canSave={name.trim() !== '' || emptied !== undefined}
      save={() => close(name.trim() || emptied)}
    >
      <ValueField first label={label} value={name} onChanged={setName} />
    </EditDialog>
  );
}
