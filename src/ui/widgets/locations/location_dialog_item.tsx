import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { LocationState } from '#/models/location_state';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { LocationColor } from '#/ui/widgets/locations/location_color';

type Props = {
  location: LocationState;
  /** Without it the location is not to be ticked but to be chosen. */
  selected?: boolean;
  onTap: () => void;
};

/** A location to choose or to tick. */
export function LocationDialogItem({ location, onTap, ...ticked }: Props) {
  const texts = useTexts();
  return (
    <SelectableRow
      {...ticked}
      leading={<LocationColor location={location} />}
      title={noInfoIfIsEmpty(texts, location.name)}
      onTap={onTap}
    />
  );
}
