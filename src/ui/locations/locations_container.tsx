/*
 * Shows the locations from the store in a list that can be searched by name. A tap on a row opens
 * its page, and a search without a result offers to add a location with that name.
 */
import { useCallback } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { findByName } from '#/extensions/find_by_name';
import type { LocationState } from '#/models/location_state';
import { openLocation } from '#/ui/location_show/open_location';
import { addLocation } from '#/ui/locations/add_location';
import { LocationItem } from '#/ui/locations/location_item';
import { LocationsContainerViewModel } from '#/ui/locations/viewmodels/locations_container_view_model';
import { OfferToAdd } from '#/ui/widgets/dialog/offer_to_add';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';

/** The places where games are played. */
export function LocationsContainer() {
  const app = useApp();
  const { locations } = useViewModel(LocationsContainerViewModel);
  // The function stays the same between renders as long as the app does, so LongList is not handed
  // a new one each time.
  const draw = useCallback(
    (location: LocationState) => (
      <LocationItem location={location} onTap={() => openLocation(app, location)} />
    ),
    [app],
  );

  // LongList is told that rows are 68 high, so a change to the height of LocationItem belongs here
  // too.
  return (
    <SearchedList
      items={locations}
      find={findByName}
      nothing={name => (
        <OfferToAdd of="locations" name={name} onAdd={() => addLocation(app, name)} />
      )}
    >
      {found => (
        <LongList items={found} rowHeight={68} rowKey={({ id }) => id}>
          {draw}
        </LongList>
      )}
    </SearchedList>
  );
}
