import type { App } from '#/app/app';

/**
 * For slow actions that open something at their end: tells whether the user is still on the page where the
 * action was started. After a second tap, only the first action leads on.
 */
export function stillHere({ navigator, store }: App): () => boolean {
  const [top, { tab }] = [navigator.stack.at(-1), store.getState()];
  return () => navigator.stack.at(-1) === top && store.getState().tab === tab;
}
