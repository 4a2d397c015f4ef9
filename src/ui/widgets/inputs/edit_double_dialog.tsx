import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { toDecimalText } from '#/extensions/double';
import { Typography } from '#/ui/widgets/elements/typography';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import css from '#/ui/widgets/inputs/edit_double_dialog.module.css';
import { readDecimal } from '#/ui/widgets/inputs/number_text';
import { ValueField } from '#/ui/widgets/inputs/value_field';

type Props = {
  close: Close<number>;
  label: string;
  value?: number | null;
  /** The least and the highest number that can be entered. */
  range?: readonly [min: number, max: number];
  /** The result of an emptied field. Without it, the old number stays. */
  emptied?: number;
};

/** Asks for a number with or without decimals. Its result is null when the user cancels. */
export function EditDoubleDialog({ close, label, value = null, range, emptied }: Props) {
  const texts = useTexts();
  const shown = value === null ? '' : toDecimalText(texts, value);
  const [text, setText] = useState(shown);
  const [isWrong, setWrong] = useState(false);
  const [min, max] = range ?? [-Infinity, Infinity];
  const save = () => {
    // The field shows two decimals; a value that has more keeps them until it is changed.
    if (text === shown) return close();
    if (text.trim() === '') return close(emptied);
    const number = readDecimal(text);
    if (number !== null && number >= min && number <= max) close(number);
    else setWrong(true);
  };
  return (
    <EditDialog title={label} edited={text} save={save}>
      <ValueField
        first
        label={label}
        keyboard="decimal"
        value={text}
        onChanged={typed => {
          setText(typed);
          setWrong(false);
        }}
      />
      <Typography variant="small" role="alert" component="p" className={css.problem}>
        {isWrong &&
          (range
            ? texts.replaceSomeText('number_range_msg', { '%%MIN%%': min, '%%MAX%%': max })
            : texts.text('no_number_msg'))}
      </Typography>
    </EditDialog>
  );
}
