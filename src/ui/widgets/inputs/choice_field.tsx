/*
 * Shows a label above a button with the current value and leaves the choosing to the caller, who
 * reacts to `onTap` and passes the new `value`. The visible label is hidden from screen readers
 * because the button's own name already holds both, as in "Language: English".
 */
import { clsx } from 'clsx';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/inputs/choice_field.module.css';
import field from '#/ui/widgets/inputs/field.module.css';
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
      className={clsx('headline5', field.field, css.choice)}
    >
      <span className={css.value}>{value}</span>
      <Icon name="arrow_drop_down" />
    </ButtonBase>
  </div>
);
