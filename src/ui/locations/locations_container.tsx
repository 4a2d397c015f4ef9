import { Box } from '@mui/material';
import { useCallback, useLayoutEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { LocationState } from '#/models/location_state';
import { openLocation } from '#/ui/location_show/open_location';
import { addLocation } from '#/ui/locations/add_location';
import { LocationItem } from '#/ui/locations/location_item';
import { LocationsContainerViewModel } from '#/ui/locations/viewmodels/locations_container_view_model';
import { OfferedList } from '#/ui/widgets/dialog/offered_list';
import { LongList } from '#/ui/widgets/long_list';
import { Search } from '#/ui/widgets/search';
import { SearchBGGController } from '#/ui/widgets/search_controller';

/** The places where games are played. */
export function LocationsContainer() {
  const app = useApp();
  const model = useViewModel(LocationsContainerViewModel);
  const { locations, filteredLocations, loading, filter } = model;
  const [searchController] = useState(() => new SearchBGGController());
  const draw = useCallback(
    (location: LocationState) => (
      <LocationItem location={location} onTap={() => openLocation(app, location)} />
    ),
    [app],
  );

  // The locations are read again for many reasons; what is searched for stays.
  useLayoutEffect(() => {
    if (searchController.text !== '') filter(searchController.text);
  }, [locations, filter, searchController]);

  return (
    <Box sx={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
      <Box sx={{ px: 2, width: '100%', maxWidth: 720, mx: 'auto' }}>
        <Search searchController={searchController} onSearch={filter} />
      </Box>
      <OfferedList
        of="locations"
        loaded={!loading}
        items={filteredLocations}
        searchController={searchController}
        onAdd={() => addLocation(app, searchController.text.trim())}
      >
        {/* The button over the page does not cover the last row. */}
        <Box sx={{ maxWidth: 720, mx: 'auto', pt: 0.5, pb: 11 }}>
          <LongList items={filteredLocations} rowHeight={68} rowKey={({ id }) => id}>
            {draw}
          </LongList>
        </Box>
      </OfferedList>
    </Box>
  );
}
