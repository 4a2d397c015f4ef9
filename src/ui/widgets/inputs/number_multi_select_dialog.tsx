/*
 * Lets the user tick numbers in a side sheet. The ticks live in the dialog's own state, which
 * starts from the given selection, and reach the caller only through close when the bar at the
 * bottom is pressed.
 */
import { useState } from 'react';
import type { Close } from '#/app/dialog';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useAskBeforeLosing } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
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
  useAskBeforeLosing(selected);
  const isSelected = (number: number) => selected.includes(number);
  // Filters the full list instead of appending, so the result keeps the order of `numbers`. With
  // 1, 2, 3 on offer and 1, 3 ticked, a tap on 2 flips only that one and gives 1, 2, 3.
  const toggle = (number: number) =>
    setSelected(numbers.filter(other => isSelected(other) !== (other === number)));
  return (
    <SideSheet title={title}>
      <ScrollBox>
        {numbers.map(number => (
          <SelectableRow
            key={number}
            selected={isSelected(number)}
            title={String(number)}
            onTap={() => toggle(number)}
          />
        ))}
      </ScrollBox>
      <OkBar onPressed={() => close(selected)} />
    </SideSheet>
  );
}
