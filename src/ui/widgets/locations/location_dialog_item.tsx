import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { LocationState } from '#/models/location_state';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';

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
      leading={
        <span
          style={{
            width: 36,
            height: 36,
            flexShrink: 0,
            borderRadius: 8,
            backgroundColor: LocationState.getColor(location),
          }}
        />
      }
      title={noInfoIfIsEmpty(texts, location.name)}
      onTap={onTap}
    />
  );
}
