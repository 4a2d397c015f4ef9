/** How far apart the halves of a double tap are, in milliseconds and in pixels. */
const pause = 300;
const distance = 24;

type Tap = Readonly<{ id: number; x: number; y: number; time: number }>;

let lastTap: Tap | null = null;

/**
 * Whether a tap on the page or dialog of that id is the second half of one that has closed what lay
 * above it, or that has opened it. It was not meant for what has come below the finger meanwhile. A
 * dialog stands above its `opener`; who goes through several of them may be quick. A page has none.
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
