/*
 * Lets the user settle a location by picking one, by entering a new one in a dialog, or by
 * accepting a proposed name. The choice itself is held by the caller, who hears of it through the
 * callbacks. The filled style marks the likeliest action: the proposal if there is one, else the
 * selection, and neither once a location is set.
 */
import { useApp } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import { Stack } from '#/ui/widgets/elements/box';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { LocationColor } from '#/ui/widgets/locations/location_color';
import { LocationDialog } from '#/ui/widgets/locations/location_dialog';
import { LocationsDialog } from '#/ui/widgets/locations/locations_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/wizard/location_step.module.css';
import { StepButton } from '#/ui/widgets/wizard/step_button';

type Props = {
  location: LocationState | null;
  onLocation: (location: LocationState | null) => void;
  /**
   * Gets the draft from the dialog. This step does not call `onLocation` for it, so selecting the
   * new location is up to the caller.
   */
  onNewLocation: (location: Draft<LocationState>) => Promise<void>;
  /** The name of a new location that it most likely was. */
  proposal?: string | null;
  /**
   * Carries no name, since the caller passed in the proposal and knows it.
   */
  onProposal?: () => void;
};

export function LocationStep({
  location,
  onLocation,
  onNewLocation,
  proposal = null,
  onProposal = () => {},
}: Props) {
  const { navigator, texts } = useApp();
  const choose = async () => {
    const chosen = await navigator.push(LocationsDialog);
    // The location comes wrapped in an object: a dialog that ends without a result changes
    // nothing, while a result is passed on whatever its location is.
    if (chosen) onLocation(chosen.location);
  };
  const add = async () => {
    const created = await navigator.push(LocationDialog);
    // Without a result from the dialog there is no draft to hand on, and the present location
    // stays.
    if (created) await onNewLocation(created);
  };
  return (
    <Stack spacing={2}>
      {location && (
        <div className={css.location}>
          <LocationColor location={location} />
          <Typography variant="big" className={css.name}>
            {noInfoIfIsEmpty(texts, location.name)}
          </Typography>
        </div>
      )}
      {!location && proposal && (
        <StepButton
          filled
          text={texts.replaceText('create_new_location', '%LOCATION%', proposal)}
          onPressed={onProposal}
        />
      )}
      <div className={css.buttons}>
        <StepButton
          filled={!location && !proposal}
          text={texts.text('select_location')}
          onPressed={choose}
        />
        <IconButton color="inherit" aria-label={texts.text('new_location')} onClick={add}>
          <Icon name="add_location" />
        </IconButton>
      </div>
    </Stack>
  );
}
