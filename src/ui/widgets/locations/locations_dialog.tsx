/*
 * Offers the stored locations for a single choice, narrowed by a search, and closes with the
 * tapped one. `LocationsDialogViewModel` supplies the list and the operation that stores a new
 * one. The search text also suggests the name of a new location, and only while it is empty does
 * the row for no location show.
 */
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import { findByName } from '#/extensions/find_by_name';
import type { LocationState } from '#/models/location_state';
import { AddButton } from '#/ui/widgets/dialog/add_button';
import { OfferToAdd } from '#/ui/widgets/dialog/offer_to_add';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { useSearchText } from '#/ui/widgets/lists/use_search_text';
import { LocationDialog } from '#/ui/widgets/locations/location_dialog';
import { LocationDialogItem } from '#/ui/widgets/locations/location_dialog_item';
import { LocationsDialogViewModel } from '#/ui/widgets/locations/viewmodels/locations_dialog_view_model';
import { Icon } from '#/ui/widgets/pictures/icon';

/** `location` is null when the user wants none: that differs from going back. */
type ChosenLocation = Readonly<{ location: LocationState | null }>;

/** Chooses a location, or none. Its result is a `ChosenLocation`, or null when the user goes back. */
export function LocationsDialog({ close }: { close: Close<ChosenLocation> }) {
  const { navigator, texts } = useApp();
  const { items, create } = useViewModel(LocationsDialogViewModel);
  const { searchController, typed } = useSearchText();
  // Serves both the sheet's action button and the offer shown when the search finds nothing.
  const add = async () => {
    // Blanks around the search text are dropped, so " Club " suggests "Club".
    const location = await navigator.push(LocationDialog, { name: typed.trim() });
    // `LocationDialog` only hands back a draft, so it must be stored first; the sheet then closes
    // with what `create` returns. Cancelling gives null and leaves the sheet open.
    if (location) close({ location: await create(location) });
  };
  return (
    <SideSheet title={texts.text('locations')} action={<AddButton of="locations" onAdd={add} />}>
      <SearchedList
        items={items}
        find={findByName}
        nothing={name => <OfferToAdd of="locations" name={name} onAdd={add} />}
        searchController={searchController}
      >
        {found => (
          <>
            {typed === '' && (
              <SelectableRow
                leading={<Icon name="location_off" size={36} />}
                title={texts.text('delete_location')}
                onTap={() => close({ location: null })}
              />
            )}
            <LongList items={found} rowHeight={64} rowKey={({ id }) => id}>
              {location => (
                <LocationDialogItem location={location} onTap={() => close({ location })} />
              )}
            </LongList>
          </>
        )}
      </SearchedList>
    </SideSheet>
  );
}
