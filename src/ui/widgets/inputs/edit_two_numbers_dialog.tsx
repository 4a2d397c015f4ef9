import { useState } from 'react';
import type { Close } from '#/app/dialog';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import css from '#/ui/widgets/inputs/edit_two_numbers_dialog.module.css';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { onlyDigits, readRange } from '#/ui/widgets/inputs/number_text';

type Pair<T> = readonly [first: T, second: T];
type Props = {
  close: Close<Pair<number>>;
  title: string;
  labels: Pair<string>;
  values: Pair<number>;
};

/**
 * Asks for the least and the most of something, like the players of a game. 0 stands for what is not
 * known. Its result is null when the user cancels.
 */
export function EditTwoNumbersDialog({ close, title, labels, values }: Props) {
  const [first, setFirst] = useState(String(values[0] || ''));
  const [second, setSecond] = useState(String(values[1] || ''));
  const field = (
    label: string,
    value: string,
    change: (value: string) => void,
    isFirst: boolean,
  ) => (
    <LabeledField
      first={isFirst}
      label={label}
      keyboard="numeric"
      value={value}
      onChanged={typed => change(onlyDigits(typed))}
    />
  );
  return (
    <EditDialog title={title} edited={[first, second]} save={() => close(readRange(first, second))}>
      <div className={css.fields}>
        {field(labels[0], first, setFirst, true)}
        {field(labels[1], second, setSecond, false)}
      </div>
    </EditDialog>
  );
}
