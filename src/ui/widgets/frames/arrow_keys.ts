import type { KeyboardEvent } from 'react';

/** The arrow keys lead from one control to the next and round at the ends; the tab key leads on to the page. */
export function moveFocus(
  event: KeyboardEvent<HTMLElement>,
  controls: readonly HTMLElement[],
  [back, on]: readonly [back: string, on: string],
): void {
  const index = controls.indexOf(event.target as HTMLElement);
  const next = {
    [back]: (index > 0 ? index : controls.length) - 1,
    [on]: (index + 1) % controls.length,
    Home: 0,
    End: controls.length - 1,
  }[event.key];
  if (next === undefined) return;
  event.preventDefault();
  controls[next]?.focus();
}
