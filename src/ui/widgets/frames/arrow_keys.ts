import type { KeyboardEvent } from 'react';

/** These keys belong to the browser: Alt and the left arrow, for example, go back. */
export const isShortcut = ({ altKey, ctrlKey, metaKey }: KeyboardEvent): boolean =>
  altKey || ctrlKey || metaKey;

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
  if (next === undefined || isShortcut(event)) return;
  event.preventDefault();
  controls[next]?.focus();
}
