/** In milliseconds: what was begun last has ended by then, and who has touched the screen looks at it. */
const settling = 300;
const looking = 1000;

let lastTouch = 0;
const noteTouch = () => {
  lastTouch = performance.now();
};

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** The page has done what it had to do at once. Not every browser tells when it has nothing to do. */
export const idle = () =>
  new Promise<unknown>(resolve =>
    'requestIdleCallback' in globalThis
      ? requestIdleCallback(resolve)
      : setTimeout(resolve, settling),
  );

/** For what only makes something quicker later on: nobody may have to wait for it now. */
export async function whenIdle(): Promise<void> {
  addEventListener('pointerdown', noteTouch, { capture: true, passive: true });
  await wait(settling);
  await idle();
  while (performance.now() < lastTouch + looking) {
    await wait(lastTouch + looking - performance.now());
    await idle();
  }
}
