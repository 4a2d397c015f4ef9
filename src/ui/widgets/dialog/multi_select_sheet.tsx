import { Box } from '@mui/material';
import { type ReactNode, useRef, useState } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { AddButton } from '#/ui/widgets/dialog/add_button';
import type { offers } from '#/ui/widgets/dialog/offer_to_add';
import { OfferedList } from '#/ui/widgets/dialog/offered_list';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useLoad } from '#/ui/widgets/dialog/use_load';
import { byName } from '#/ui/widgets/dialog/viewmodels/named_items';
import { LongList } from '#/ui/widgets/long_list';
import { Message } from '#/ui/widgets/message';
import { Search } from '#/ui/widgets/search';
import { SearchBGGController } from '#/ui/widgets/search_controller';

type Item = Readonly<{ id: number; name: string }>;

type Props<I extends Item> = {
  of: keyof typeof offers;
  /** Those that match the typed text. */
  items: readonly I[];
  load: () => Promise<readonly I[]>;
  filter: (text: string) => void;
  /** Asks for a new one, named as typed, and stores it. */
  add: (name: string) => Promise<I | null>;
  selectedIds: readonly number[];
  /** Called with all ticked ones, by name, after every change. */
  onChanged: (selected: readonly I[]) => void;
  row: (item: I, selected: boolean, onTap: () => void) => ReactNode;
};

/** The frame of sheets in which any number of people or places is ticked. */
export function MultiSelectSheet<I extends Item>({
  of,
  items,
  load,
  filter,
  add,
  selectedIds,
  onChanged,
  row,
}: Props<I>) {
  const texts = useTexts();
  const close = useClose();
  const [searchController] = useState(() => new SearchBGGController());
  const [selected, setSelected] = useState<readonly I[]>([]);
  // While a new one is being stored, others may be ticked.
  const latest = useRef(selected);
  const [onlySelected, setOnlySelected] = useState(false);
  // Nothing can be ticked before: the caller would lose those that it had.
  const loaded = useLoad(async () => {
    const all = await load();
    select(all.filter(({ id }) => selectedIds.includes(id)));
  });

  const select = (changed: readonly I[]) => {
    latest.current = changed;
    setSelected(changed);
  };
  const change = (changed: readonly I[]) => {
    select(changed);
    onChanged(changed.toSorted(byName));
  };
  const isSelected = (item: I) => selected.some(({ id }) => id === item.id);
  const toggle = (item: I) =>
    change(isSelected(item) ? selected.filter(({ id }) => id !== item.id) : [...selected, item]);
  const addNew = async () => {
    const created = await add(searchController.text.trim());
    if (!created) return;
    change([...latest.current, created]);
    searchController.clear();
    await load();
  };

  return (
    <SideSheet
      title={texts.replaceText('items_selected', '%%games%%', selected.length)}
      action={<AddButton of={of} onAdd={addNew} />}
    >
      <Box sx={{ px: 1 }}>
        <Search
          searchController={searchController}
          onSearch={text => {
            setOnlySelected(false);
            filter(text);
          }}
          actions={[
            {
              icon: 'checklist',
              label: texts.text('only_selected'),
              marked: onlySelected,
              onPressed: () => setOnlySelected(!onlySelected),
            },
          ]}
        />
      </Box>
      <OfferedList
        of={of}
        loaded={loaded}
        items={items}
        searchController={searchController}
        onAdd={addNew}
      >
        {onlySelected && selected.length === 0 && <Message message={texts.text('empty_message')} />}
        <LongList items={onlySelected ? selected : items} rowHeight={64} rowKey={({ id }) => id}>
          {item => row(item, isSelected(item), () => toggle(item))}
        </LongList>
      </OfferedList>
      <Box sx={{ display: 'grid', p: 1 }}>
        <ActionButtonDialog selected text={texts.text('ok')} onPressed={() => close()} />
      </Box>
    </SideSheet>
  );
}
