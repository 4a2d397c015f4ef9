import type { App } from '#/app/app';

/**
 * For what takes a while and then opens something: tells whether the user still is where they asked
 * for it. A second tap finds that the first one has led on.
 */
export function stillHere({ navigator, store }: App): () => boolean {
  const [top, { tab }] = [navigator.stack.at(-1), store.getState()];
  return () => navigator.stack.at(-1) === top && store.getState().tab === tab;
}
