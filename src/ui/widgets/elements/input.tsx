import { clsx } from 'clsx';
import { type ComponentProps, type ReactNode, useRef } from 'react';
import css from '#/ui/widgets/elements/elements.module.css';

type Props = Omit<ComponentProps<'input'>, 'ref'> & { start?: ReactNode; end?: ReactNode };

/** A line to write in, with what stands before and after it. `className` is for the box around them. */
export function Input({ start, end, className, ...props }: Props) {
  const input = useRef<HTMLInputElement>(null);
  return (
    // biome-ignore lint/a11y: only a larger target for fingers; the keyboard reaches the line itself
    <div
      className={clsx(css.field, className)}
      onClick={({ target, currentTarget }) => target === currentTarget && input.current?.focus()}
    >
      {start}
      <input ref={input} autoComplete="off" {...props} className={css.input} />
      {end}
    </div>
  );
}
