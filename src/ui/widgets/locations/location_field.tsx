/*
 * Shows the name of the current location, or a text for none, and opens `LocationsDialog` on a
 * tap. It holds no value itself: the choice goes to `onLocation`.
 */
import { useApp } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { LocationState } from '#/models/location_state';
import { ChoiceField } from '#/ui/widgets/inputs/choice_field';
import { LocationsDialog } from '#/ui/widgets/locations/locations_dialog';

type Props = {
  location: LocationState | null;
  onLocation: (location: LocationState | null) => void;
};

/** A field of a form that chooses a location. */
export function LocationField({ location, onLocation }: Props) {
  const { navigator, texts } = useApp();
  const choose = async () => {
    const chosen = await navigator.push(LocationsDialog);
    // Going back gives null and changes nothing; `{ location: null }` is truthy, so choosing none
    // does reach `onLocation`.
    if (chosen) onLocation(chosen.location);
  };
  return (
    <ChoiceField
      label={texts.text('location')}
      value={location ? noInfoIfIsEmpty(texts, location.name) : texts.text('no_selected')}
      onTap={choose}
    />
  );
}
