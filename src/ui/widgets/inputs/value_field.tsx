import type { InputHTMLAttributes, ReactNode } from 'react';
import { Input } from '#/ui/widgets/elements/input';
import type { Sx } from '#/ui/widgets/elements/sx';

/** The look of whatever a value is written or chosen in. */
export const fieldStyle = {
  minHeight: 50,
  px: 1.5,
  borderRadius: 2,
  bgcolor: 'action.hover',
  color: 'text.primary',
  typography: 'headline5',
  fontVariantNumeric: 'tabular-nums',
} as const satisfies Sx;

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
  /** What else the browser needs to know, like which password belongs here. */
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
      sx={{ ...fieldStyle, width: '100%' }}
    />
  );
}
