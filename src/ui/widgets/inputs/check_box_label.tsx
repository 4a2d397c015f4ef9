import { Checkbox, FormControlLabel } from '@mui/material';

/** A box to tick; a tap on its text ticks it too. */
export const CheckboxLabel = ({
  label,
  value,
  onChanged,
}: {
  label: string;
  value: boolean;
  onChanged: (value: boolean) => void;
}) => (
  <FormControlLabel
    label={label}
    control={<Checkbox checked={value} onChange={(_, checked) => onChanged(checked)} />}
    slotProps={{ typography: { variant: 'normal' } }}
  />
);
