import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { onlyDigits, readInteger } from '#/ui/widgets/inputs/number_text';
import { ValueField } from '#/ui/widgets/inputs/value_field';

type Props = {
  close: Close<number>;
  label: string;
  value?: number | null;
  signed?: boolean;
  /** 0 is no answer. */
  positive?: boolean;
  /** How many it may have, if more than what is counted. */
  digits?: number;
  /** The result of an emptied field. Without it, the old number stays. */
  emptied?: number;
};

/** Asks for a whole number. Its result is null when the user cancels. */
export function EditNumberDialog({
  close,
  label,
  value,
  signed = false,
  positive = false,
  digits,
  emptied,
}: Props) {
  const texts = useTexts();
  const [text, setText] = useState(String(value ?? ''));
  const isTooSmall = positive && readInteger(text) === 0;
  const changeSign = () => setText(text.startsWith('-') ? text.slice(1) : `-${text}`);
  return (
    <EditDialog
      title={label}
      message={isTooSmall ? texts.text('at_least_one_msg') : undefined}
      edited={text}
      canSave={!isTooSmall}
      save={() => close(text === '' ? emptied : (readInteger(text) ?? undefined))}
    >
      <ValueField
        first
        label={label}
        keyboard="numeric"
        value={text}
        onChanged={typed => setText(onlyDigits(typed, signed, digits))}
        end={
          // The number keyboards of phones have no minus.
          signed && (
            <IconButton color="inherit" aria-label={texts.text('change_sign')} onClick={changeSign}>
              ±
            </IconButton>
          )
        }
      />
    </EditDialog>
  );
}
