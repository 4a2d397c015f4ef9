import { clsx } from 'clsx';
import type { InputHTMLAttributes, ReactNode } from 'react';
import { Input } from '#/ui/widgets/elements/input';
import css from '#/ui/widgets/inputs/field.module.css';

type Props = {
  /** For screen readers; the words beside the field say the same. */
  label: string;
  value: string;
  onChanged: (value: string) => void;
  /** Which keyboard the phone shows. */
  keyboard?: 'text' | 'numeric' | 'decimal';
  /** Has the focus when its dialog opens; a number is selected then, so that typing replaces it. */
  first?: boolean;
  placeholder?: string;
  end?: ReactNode;
  /** Further attributes for the browser, such as the kind of password. */
  attributes?: InputHTMLAttributes<HTMLInputElement>;
};

/** A line of text in a dialog. */
export function ValueField({
  label,
  value,
  onChanged,
  keyboard = 'text',
  first = false,
  placeholder,
  end,
  attributes,
}: Props) {
  const select = keyboard === 'text' ? undefined : (field: HTMLInputElement) => field.select();
  return (
    <Input
      autoFocus={first}
      value={value}
      placeholder={placeholder}
      onChange={({ target }) => onChanged(target.value)}
      onFocus={({ target }) => select?.(target)}
      end={end}
      aria-label={label}
      inputMode={keyboard}
      {...attributes}
      className={clsx('headline5', css.field)}
    />
  );
}
