/** How far apart the halves of a double tap are, in milliseconds and in pixels. */
const pause = 300;
const distance = 24;

type Tap = Readonly<{ id: number; x: number; y: number; time: number }>;

let lastTap: Tap | null = null;

/**
 * Whether a tap is the second half of a double tap whose first half opened or closed something. It was not
 * meant for the element that is below the finger now. For dialogs, only the page or dialog that opened them
 * counts, as users may tap quickly through several dialogs.
 */
export function isLeftOver(
  { detail, clientX: x, clientY: y, timeStamp: time }: MouseEvent,
  id: number,
  opener: number | null,
): boolean {
  const before = lastTap;
  const isLeft =
    before !== null &&
    // Clicks from the keyboard have no position.
    detail > 0 &&
    (id < before.id || opener === before.id || (opener === null && id > before.id)) &&
    time - before.time < pause &&
    Math.hypot(x - before.x, y - before.y) < distance;
  lastTap = isLeft ? { ...before, time } : { id, x, y, time };
  return isLeft;
}
