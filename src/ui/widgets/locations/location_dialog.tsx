import { useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import type { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import { ResColors } from '#/res/res_colors';
import { ResIcons } from '#/res/res_icons';
import { Stack } from '#/ui/widgets/elements/box';
import { ColorChoice } from '#/ui/widgets/inputs/color_choice';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { OldNameOnBgg } from '#/ui/widgets/inputs/old_name_on_bgg';

type Props = {
  close: Close<Draft<LocationState>>;
  /** Without one, a new location is made. */
  location?: LocationState;
  /** The suggested name of a new location. */
  name?: string;
};

/**
 * Edits a location. Its result is the location as changed, for the caller to store, or null when the
 * user cancels.
 */
export function LocationDialog({ close, location, name = '' }: Props) {
  const { store, texts } = useApp();
  const [edited, setEdited] = useState<Draft<LocationState>>(() => {
    const { locations, locationsOnDialog } = store.getState();
    const others = [locations, locationsOnDialog].flatMap(list => list.locations ?? []);
    return location ?? newLocation(name, ResColors.getFreeColor(others));
  });
  // Keyboards that complete words leave a blank behind them.
  const trimmed = edited.name.trim();
  return (
    <EditDialog
      icon={ResIcons.location}
      {...(location ? { label: location.name } : { title: texts.text('new_location') })}
      edited={edited}
      canSave={trimmed !== ''}
      save={() => close({ ...edited, name: trimmed })}
    >
      <Stack spacing={2}>
        <div>
          <LabeledField
            first={!location}
            label={texts.text('location_name')}
            value={edited.name}
            onChanged={value => setEdited({ ...edited, name: value })}
          />
          {location && trimmed !== location.name && (
            <OldNameOnBgg link="locationId" id={location.id} />
          )}
        </div>
        <ColorChoice color={edited.color} onChanged={color => setEdited({ ...edited, color })} />
      </Stack>
    </EditDialog>
  );
}

const newLocation = (name: string, color: string): Draft<LocationState> => ({
  id: null,
  name,
  color,
  countPlays: null,
});
