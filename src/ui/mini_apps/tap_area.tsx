import { clsx } from 'clsx';
import { type PointerEvent, type ReactNode, useRef } from 'react';
import css from '#/ui/mini_apps/tap_area.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';

type Props = {
  label: string;
  onTap: () => void;
  className?: string | undefined;
  children: ReactNode;
};

/** Fingers that move farther than this are scrolling or pushing the phone aside. */
const tremble = 12;

/**
 * A large button that several players may press at once: browsers send a click only if a single finger is
 * down. Sliding over it does not count as a tap.
 */
export function TapArea({ label, onTap, className, children }: Props) {
  const starts = useRef(new Map<number, PointerEvent>());
  const isCounted = useRef(false);

  const lift = (end: PointerEvent) => {
    const start = starts.current.get(end.pointerId);
    starts.current.delete(end.pointerId);
    if (!start) return;
    isCounted.current = true;
    const distance = Math.hypot(end.clientX - start.clientX, end.clientY - start.clientY);
    if (distance <= tremble) onTap();
  };
  /** Keyboards and screen readers click without a finger. */
  const click = () => {
    if (!isCounted.current) onTap();
    isCounted.current = false;
  };
  return (
    <ButtonBase
      aria-label={label}
      onPointerDown={event => {
        isCounted.current = false;
        if (event.button === 0) starts.current.set(event.pointerId, event);
      }}
      onPointerUp={lift}
      onPointerCancel={({ pointerId }) => starts.current.delete(pointerId)}
      onClick={click}
      className={clsx(css.area, className)}
    >
      {children}
    </ButtonBase>
  );
}
