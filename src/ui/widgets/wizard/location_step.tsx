import { useApp } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import { Box, Stack } from '#/ui/widgets/elements/box';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { LocationDialog } from '#/ui/widgets/locations/location_dialog';
import { LocationsDialog } from '#/ui/widgets/locations/locations_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { StepButton } from '#/ui/widgets/wizard/step_button';

type Props = {
  location: LocationState | null;
  onLocation: (location: LocationState | null) => void;
  onNewLocation: (location: Draft<LocationState>) => Promise<void>;
  /** The name of a new location that it most likely was. */
  proposal?: string | null;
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
    if (chosen) onLocation(chosen.location);
  };
  const add = async () => {
    const created = await navigator.push(LocationDialog);
    if (created) await onNewLocation(created);
  };
  return (
    <Stack spacing={2}>
      {location && (
        <Box sx={{ display: 'flex', alignItems: 'center', gap: 2 }}>
          <Box
            sx={{
              flexShrink: 0,
              width: 36,
              height: 36,
              borderRadius: '8px',
              bgcolor: LocationState.getColor(location),
            }}
          />
          <Typography variant="big" sx={{ overflowWrap: 'anywhere', minWidth: 0 }}>
            {noInfoIfIsEmpty(texts, location.name)}
          </Typography>
        </Box>
      )}
      {!location && proposal && (
        <StepButton
          filled
          text={texts.replaceText('create_new_location', '%LOCATION%', proposal)}
          onPressed={onProposal}
        />
      )}
      <Box sx={{ display: 'flex', gap: 1 }}>
        <StepButton
          filled={!location && !proposal}
          text={texts.text('select_location')}
          onPressed={choose}
        />
        <IconButton color="inherit" aria-label={texts.text('new_location')} onClick={add}>
          <Icon name="add_location" />
        </IconButton>
      </Box>
    </Stack>
  );
}
