import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';

/**
 * The browser takes the focus from what is covered. Who uses the keyboard or a screen reader finds it
 * where it was; a text field leaves it, as it would open a phone's keyboard.
 */
export function useFocusAgain(view: RefObject<HTMLElement | null>, covered: boolean): void {
  const left = useRef<HTMLElement | null>(null);
  useLayoutEffect(() => {
    if (!covered) return;
    const focused = view.current?.querySelector<HTMLElement>(':focus:not(:read-write)');
    if (focused) left.current = focused;
  }, [view, covered]);
  // Later: a closing dialog holds on to the focus until its own effects have run.
  useEffect(() => {
    if (covered) return;
    left.current?.focus({ preventScroll: true });
    left.current = null;
  }, [covered]);
}
