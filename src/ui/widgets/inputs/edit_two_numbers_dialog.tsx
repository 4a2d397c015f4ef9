import { useState } from 'react';
import type { Close } from '#/app/dialog';
import { Box } from '#/ui/widgets/elements/box';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { onlyDigits, readInteger } from '#/ui/widgets/inputs/number_text';

type Pair<T> = readonly [first: T, second: T];
type Props = {
  close: Close<Pair<number>>;
  title: string;
  labels: Pair<string>;
  values: Pair<number>;
};

/**
 * Asks for two whole numbers, like the least and the most players of a game. Its result is the pair,
 * or null when the user cancels or leaves a field empty.
 */
export function EditTwoNumbersDialog({ close, title, labels, values }: Props) {
  const [first, setFirst] = useState(String(values[0]));
  const [second, setSecond] = useState(String(values[1]));
  const save = () => {
    const numbers = [readInteger(first), readInteger(second)] as const;
    close(numbers[0] === null || numbers[1] === null ? undefined : [numbers[0], numbers[1]]);
  };
  const field = (
    label: string,
    value: string,
    change: (value: string) => void,
    isFirst: boolean,
  ) => (
    <Box sx={{ flex: 1, minWidth: 0 }}>
      <LabeledField
        first={isFirst}
        label={label}
        keyboard="numeric"
        value={value}
        onChanged={typed => change(onlyDigits(typed))}
      />
    </Box>
  );
  return (
    <EditDialog title={title} save={save}>
      <Box sx={{ display: 'flex', gap: 1.5 }}>
        {field(labels[0], first, setFirst, true)}
        {field(labels[1], second, setSecond, false)}
      </Box>
    </EditDialog>
  );
}
