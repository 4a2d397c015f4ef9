import { clsx } from 'clsx';
import { type ComponentProps, type CSSProperties, useEffect, useEffectEvent, useRef } from 'react';
import css from '#/ui/widgets/elements/controls.module.css';

type Props = Omit<ComponentProps<'input'>, 'onChange' | 'value' | 'min' | 'max'> & {
  value: number;
  min?: number;
  max: number;
  /** Each step has a mark on the line. */
  marks?: boolean;
  /** At each step on the way. */
  onChanged: (value: number) => void;
  /** When the finger lets go. */
  onChosen?: (value: number) => void;
};

/** A number to slide to. */
export function Slider({
  value,
  min = 0,
  max,
  marks = false,
  onChanged,
  onChosen,
  ...props
}: Props) {
  const input = useRef<HTMLInputElement>(null);
  const choose = useEffectEvent((event: Event) =>
    onChosen?.((event.target as HTMLInputElement).valueAsNumber),
  );
  useEffect(() => {
    const slider = input.current;
    // React calls the browser's "input" a change, and knows nothing of its "change".
    slider?.addEventListener('change', choose);
    return () => slider?.removeEventListener('change', choose);
  }, []);
  return (
    <input
      {...props}
      ref={input}
      type="range"
      min={min}
      max={max}
      value={value}
      onChange={({ target }) => onChanged(target.valueAsNumber)}
      className={clsx(css.slider, marks && css.marks)}
      style={{ '--part': (value - min) / (max - min), '--steps': max - min } as CSSProperties}
    />
  );
}
