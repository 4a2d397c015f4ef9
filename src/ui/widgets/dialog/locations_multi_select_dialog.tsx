/*
 * Fits the shared sheet for ticking several items to locations. The view model supplies the list,
 * and this component adds the row and the way to enter a new location.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { LocationState } from '#/models/location_state';
import { LocationDialog } from '#/ui/widgets/dialog/location_dialog';
import { LocationDialogItem } from '#/ui/widgets/dialog/location_dialog_item';
import { MultiSelectSheet } from '#/ui/widgets/dialog/multi_select_sheet';
import { LocationsDialogViewModel } from '#/ui/widgets/dialog/viewmodels/locations_dialog_view_model';

type Props = {
  selectedIds: readonly number[];
  /** Called with all chosen locations, by name, after every change. */
  onChanged: (locations: readonly LocationState[]) => void;
};

/** Chooses any number of locations. */
export function LocationsMultiSelectDialog({ selectedIds, onChanged }: Props) {
  const { navigator } = useApp();
  // Storing is kept apart because the sheet does not call it directly: it goes through add below.
  // The rest is passed on as it is.
  const { create, ...list } = useViewModel(LocationsDialogViewModel);
  return (
    <MultiSelectSheet
      of="locations"
      {...list}
      add={async name => {
        const location = await navigator.push(LocationDialog, { name });
        // If the inner dialog was left, its empty result is handed on and nothing is stored; the
        // sheet then ticks nothing.
        return location && create(location);
      }}
      selectedIds={selectedIds}
      onChanged={onChanged}
      row={(location, selected, onTap) => (
        <LocationDialogItem location={location} selected={selected} onTap={onTap} />
      )}
    />
  );
}
