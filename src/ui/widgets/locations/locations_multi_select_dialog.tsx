/*
 * Lets the user tick several locations in a `MultiSelectSheet`, which gets the list, the ids
 * already chosen and the way to draw a row. New locations are drafted in `LocationDialog` and
 * stored by the view model's `create`.
 */
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import type { LocationState } from '#/models/location_state';
import { MultiSelectSheet } from '#/ui/widgets/dialog/multi_select_sheet';
import { LocationDialog } from '#/ui/widgets/locations/location_dialog';
import { LocationDialogItem } from '#/ui/widgets/locations/location_dialog_item';
import { LocationsDialogViewModel } from '#/ui/widgets/locations/viewmodels/locations_dialog_view_model';

type Props = {
  close: Close<readonly LocationState[]>;
  selectedIds: readonly number[];
};

/** Chooses any number of locations. Its result is all of them, by name, or null when nothing has changed. */
export function LocationsMultiSelectDialog({ close, selectedIds }: Props) {
  const { navigator } = useApp();
  // `create` is taken out because the sheet gets its own `add`; the rest, such as `items`, is
  // passed on.
  const { create, ...list } = useViewModel(LocationsDialogViewModel);
  return (
    <MultiSelectSheet
      close={close}
      of="locations"
      {...list}
      add={async name => {
        const location = await navigator.push(LocationDialog, { name });
        // A cancelled dialog passes its null on to the sheet, and nothing is stored.
        return location && create(location);
      }}
      selectedIds={selectedIds}
      row={(location, selected, onTap) => (
        <LocationDialogItem location={location} selected={selected} onTap={onTap} />
      )}
    />
  );
}
