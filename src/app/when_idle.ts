/** In milliseconds. By then, animations have ended. */
const settling = 300;
const looking = 1000;

let lastTouch = 0;
const noteTouch = () => {
  lastTouch = performance.now();
};

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** Resolves when the browser has no urgent work. Not every browser can tell that. */
export const idle = () =>
  new Promise<unknown>(resolve =>
    'requestIdleCallback' in globalThis
      ? requestIdleCallback(resolve)
      : setTimeout(resolve, settling),
  );

/** Waits for a moment in which the user waits for nothing, to prepare pages that may be opened next. */
export async function whenIdle(): Promise<void> {
  addEventListener('pointerdown', noteTouch, { capture: true, passive: true });
  await wait(settling);
  await idle();
  while (performance.now() < lastTouch + looking) {
    await wait(lastTouch + looking - performance.now());
    await idle();
  }
}
