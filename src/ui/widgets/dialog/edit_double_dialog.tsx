import { useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { showGenericErrorSnackbar } from '#/app/feedback';
import { toBeautifulString } from '#/extensions/double';
import { EditDialog } from '#/ui/widgets/dialog/edit_dialog';
import { readDecimal } from '#/ui/widgets/dialog/number_text';
import { ValueField } from '#/ui/widgets/dialog/value_field';

type Props = {
  close: Close<number>;
  label: string;
  value?: number | null;
};

/** Asks for a number with or without decimals. Its result is null when the user cancels. */
export function EditDoubleDialog({ close, label, value = null }: Props) {
  const app = useApp();
  const shown = value === null ? '' : toBeautifulString(value);
  const [text, setText] = useState(shown);
  const save = () => {
    // The field shows two decimals; a value that has more keeps them until it is changed.
    const number = text === shown && value !== null ? value : readDecimal(text);
    close(number ?? undefined);
    if (number === null) showGenericErrorSnackbar(app);
  };
  return (
    <EditDialog title={label} save={save}>
      <ValueField first label={label} keyboard="decimal" value={text} onChanged={setText} />
    </EditDialog>
  );
}
