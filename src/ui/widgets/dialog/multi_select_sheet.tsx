import { type ReactNode, useEffectEvent, useMemo, useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { findByName } from '#/extensions/find_by_name';
import { byName } from '#/extensions/list';
import { AddButton } from '#/ui/widgets/dialog/add_button';
import { OfferToAdd, type offers } from '#/ui/widgets/dialog/offer_to_add';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useSelection } from '#/ui/widgets/dialog/use_selection';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { Message } from '#/ui/widgets/frames/message';
import { SearchedList } from '#/ui/widgets/lists/searched_list';
import { useOnlySelected } from '#/ui/widgets/lists/use_only_selected';
import { useSearchText } from '#/ui/widgets/lists/use_search_text';
import { Candidates } from '#/ui/widgets/players/candidates';

type Item = Readonly<{ id: number; name: string }>;

type Props<I extends Item> = {
  close: Close<readonly I[]>;
  of: keyof typeof offers;
  /** null until they have been read. */
  items: readonly I[] | null;
  /** Asks for a new one, named as typed, and stores it. */
  add: (name: string) => Promise<I | null>;
  selectedIds: readonly number[];
  /** Of players: those of the last play, who stand on top. */
  lastPlayers?: readonly I[];
  row: (item: I, selected: boolean, onTap: () => void) => ReactNode;
};

/**
 * The frame of sheets in which any number of people or places is ticked. Its result is all of them,
 * by name, or null when nothing has changed.
 */
export function MultiSelectSheet<I extends Item>({
  close,
  of,
  items,
  add,
  selectedIds,
  lastPlayers = [],
  row,
}: Props<I>) {
  const texts = useTexts();
  const { searchController, typed } = useSearchText();
  const before = useMemo(
    () => (items ?? []).filter(({ id }) => selectedIds.includes(id)),
    [items, selectedIds],
  );
  const { selected, isSelected, toggle, confirm } = useSelection(close, byName, before);
  const [addedId, setAddedId] = useState<number | null>(null);
  // The list may have come, or somebody may have been ticked, while the new one was entered.
  const tick = useEffectEvent(toggle);
  const [isAdding, addNew] = useBusy(async () => {
    const created = await add(typed.trim());
    if (!created) return;
    tick(created);
    setAddedId(created.id);
    searchController.clear();
  });
  const { showsSelected, showSelected } = useOnlySelected(searchController, typed);

  return (
    <SideSheet
      title={texts.replaceText('items_selected', '%%games%%', selected.length)}
      action={<AddButton of={of} onAdd={addNew} />}
    >
      <SearchedList
        items={showsSelected ? selected : items}
        find={findByName}
        nothing={name =>
          showsSelected ? (
            <Message message={texts.text('empty_message')} />
          ) : (
            <OfferToAdd of={of} name={name} onAdd={addNew} />
          )
        }
        searchController={searchController}
        actions={[showSelected]}
      >
        {found => (
          <Candidates
            items={found}
            lastPlayers={typed === '' && !showsSelected ? lastPlayers : []}
            missing={lastPlayers.filter(player => !isSelected(player))}
            addedId={addedId}
            onAdd={missing => missing.forEach(toggle)}
            row={item => row(item, isSelected(item), () => toggle(item))}
          />
        )}
      </SearchedList>
      <OkBar isAdding={isAdding} onPressed={confirm} />
    </SideSheet>
  );
}
