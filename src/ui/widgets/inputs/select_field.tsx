import { clsx } from 'clsx';
import type { Ref } from 'react';
import css from '#/ui/widgets/inputs/field.module.css';

type Props<Value extends string | number> = {
  ref?: Ref<HTMLSelectElement> | undefined;
  /** For screen readers; what stands around the field says the same. */
  label: string;
  choices: readonly (readonly [value: Value, text: string])[];
  value: Value;
  onChanged: (value: Value) => void;
};

/** One of several values, from the phone's own list of choices, which is the easiest to hit. */
export const SelectField = <Value extends string | number>({
  ref,
  label,
  choices,
  value,
  onChanged,
}: Props<Value>) => (
  <select
    ref={ref}
    aria-label={label}
    value={value}
    onChange={({ target }) => {
      const [chosen] = choices[target.selectedIndex] ?? [];
      if (chosen !== undefined) onChanged(chosen);
    }}
    className={clsx('headline5', css.field)}
  >
    {choices.map(([value, text]) => (
      <option key={value} value={value}>
        {text}
      </option>
    ))}
  </select>
);
