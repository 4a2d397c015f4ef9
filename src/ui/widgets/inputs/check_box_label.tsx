/*
 * Draws two labelled on/off inputs: a box with its text behind it and a switch with its text in
 * front. Neither keeps state: the caller passes `value`, hears the wanted state through
 * `onChanged` and has to pass it back in, or the input stays as it was. Each input sits inside its
 * label, so a tap on the text reaches it without an id.
 */
import { clsx } from 'clsx';
import css from '#/ui/widgets/inputs/check_box_label.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = { label: string; value: boolean; onChanged: (value: boolean) => void };

/** A box to tick; a tap on its text ticks it too. */
export const CheckboxLabel = ({ label, value, onChanged }: Props) => (
  <label className={clsx('normal', css.label)}>
    <span className={css.box}>
      <input type="checkbox" checked={value} onChange={({ target }) => onChanged(target.checked)} />
      <Icon name={value ? 'check_box' : 'check_box_outline_blank'} />
    </span>
    {label}
  </label>
);

/** A switch after its text. */
export const SwitchLabel = ({
  label,
  value,
  disabled,
  onChanged,
}: Props & { disabled: boolean }) => (
  <label className={clsx('normal', css.label)}>
    {label}
    <span className={css.switch}>
      <input
        type="checkbox"
        role="switch"
        aria-checked={value}
        checked={value}
        disabled={disabled}
        onChange={({ target }) => onChanged(target.checked)}
      />
    </span>
  </label>
);
