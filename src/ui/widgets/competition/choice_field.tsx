/*
 * Shows a form value as a button with a drop-down arrow, so that a tap leads to a choice instead
 * of a keyboard. The field for a location builds on it: it opens the list of locations and hands
 * the chosen one to its parent, which keeps the value and passes it back in.
 */
import { clsx } from 'clsx';
import { useApp } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { LocationState } from '#/models/location_state';
import css from '#/ui/widgets/competition/choice_field.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { LocationsDialog } from '#/ui/widgets/locations/locations_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = { label: string; value: string; onTap: () => void };

/** A field of a form whose value is not written but chosen. */
export const ChoiceField = ({ label, value, onTap }: Props) => (
  <div>
    <Typography variant="normal" component="div" aria-hidden noWrap className={css.label}>
      {label}
    </Typography>
    <ButtonBase
      aria-label={`${label}: ${value}`}
      onClick={onTap}
      className={clsx('headline5', css.field)}
    >
      <span className={css.value}>{value}</span>
      <Icon name="arrow_drop_down" />
    </ButtonBase>
  </div>
);

type LocationProps = {
  location: LocationState | null;
  onLocation: (location: LocationState | null) => void;
};

export function LocationField({ location, onLocation }: LocationProps) {
  const { navigator, texts } = useApp();
  const choose = async () => {
    const chosen = await navigator.push(LocationsDialog);
    // Closing the dialog without a result leaves the location as it was. The test is on the result
    // object, not on the location in it, so a result with a null `location` is still passed on.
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
