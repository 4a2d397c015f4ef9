import { useState } from 'react';
import type { Close } from '#/app/dialog';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import css from '#/ui/widgets/inputs/number_multi_select_dialog.module.css';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';

type Props = {
  close: Close<readonly number[]>;
  title: string;
  numbers: readonly number[];
  selected: readonly number[];
};

/** Chooses any of the numbers. Its result is all that are ticked, or null when the user goes back. */
export function NumberMultiSelectDialog({ close, title, numbers, ...props }: Props) {
  const [selected, setSelected] = useState(props.selected);
  const isSelected = (number: number) => selected.includes(number);
  const toggle = (number: number) =>
    setSelected(numbers.filter(other => isSelected(other) !== (other === number)));
  return (
    <SideSheet title={title}>
      <div className={css.box}>
        {numbers.map(number => (
          <SelectableRow
            key={number}
            selected={isSelected(number)}
            title={String(number)}
            onTap={() => toggle(number)}
          />
        ))}
      </div>
      <OkBar onPressed={() => close(selected)} />
    </SideSheet>
  );
}
