/*
 * Lets the user pick a stored location, pick none, or add one that is missing. The view model
 * loads and filters the list, while the search controller holds the typed text, which also becomes
 * the name proposed for a new location. A tap on a row, the row for none and a finished addition
 * all end in close with an object around the location, so that null is left to mean going back.
 */
import { Box } from '@mui/material';
import { useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import type { LocationState } from '#/models/location_state';
import { AddButton } from '#/ui/widgets/dialog/add_button';
import { LocationDialog } from '#/ui/widgets/dialog/location_dialog';
import { LocationDialogItem } from '#/ui/widgets/dialog/location_dialog_item';
import { OfferedList } from '#/ui/widgets/dialog/offered_list';
import { SelectableRow } from '#/ui/widgets/dialog/selectable_row';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useLoad } from '#/ui/widgets/dialog/use_load';
import { LocationsDialogViewModel } from '#/ui/widgets/dialog/viewmodels/locations_dialog_view_model';
import { Icon } from '#/ui/widgets/icon';
import { LongList } from '#/ui/widgets/long_list';
import { Search } from '#/ui/widgets/search';
import { SearchBGGController } from '#/ui/widgets/search_controller';

/** `location` is null when the user wants none: that differs from going back. */
export type ChosenLocation = Readonly<{ location: LocationState | null }>;

/** Chooses a location, or none. Its result is a `ChosenLocation`, or null when the user goes back. */
export function LocationsDialog({ close }: { close: Close<ChosenLocation> }) {
  const { navigator, texts } = useApp();
  const { items, load, filter, create } = useViewModel(LocationsDialogViewModel);
  // The initializer runs once per opening, so the typed text survives each new render.
  const [searchController] = useState(() => new SearchBGGController());
  const loaded = useLoad(load);
  const add = async () => {
    // Read at the moment of the tap: after a search for " Club " the new location is proposed as
    // "Club".
    const name = searchController.text.trim();
    const location = await navigator.push(LocationDialog, { name });
    // Leaving the inner dialog stores nothing and returns to this list. Otherwise the result is
    // what create gives back, not what was entered, so closing has to wait for it.
    if (location) close({ location: await create(location) });
  };
  return (
    <SideSheet title={texts.text('locations')} action={<AddButton of="locations" onAdd={add} />}>
      <Box sx={{ px: 1 }}>
        <Search searchController={searchController} onSearch={filter} />
      </Box>
      <SelectableRow
        leading={<Icon name="location_off" size={36} />}
        title={texts.text('delete_location')}
        onTap={() => close({ location: null })}
      />
      <OfferedList
        of="locations"
        loaded={loaded}
        items={items}
        searchController={searchController}
        onAdd={add}
      >
        <LongList items={items} rowHeight={64} rowKey={({ id }) => id}>
          {location => <LocationDialogItem location={location} onTap={() => close({ location })} />}
        </LongList>
      </OfferedList>
    </SideSheet>
  );
}
