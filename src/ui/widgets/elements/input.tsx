import { type ComponentProps, type ReactNode, useRef } from 'react';
import css from '#/ui/widgets/elements/elements.module.css';
import { type Styled, useClasses } from '#/ui/widgets/elements/sx';

type Props = Omit<ComponentProps<'input'>, 'ref' | 'className'> &
  Styled & { start?: ReactNode; end?: ReactNode };

/** A line to write in, with what stands before and after it. `sx` is for the box around them. */
export function Input({ start, end, sx, ...props }: Props) {
  const input = useRef<HTMLInputElement>(null);
  return (
    // biome-ignore lint/a11y: only a larger target for fingers; the keyboard reaches the line itself
    <div
      className={useClasses(sx, css.field)}
      onClick={({ target, currentTarget }) => target === currentTarget && input.current?.focus()}
    >
      {start}
      <input ref={input} autoComplete="off" {...props} className={css.input} />
      {end}
    </div>
  );
}
