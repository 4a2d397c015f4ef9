import { vi } from 'vitest';

/** Waits for what happens in the background, which takes its time on a busy computer. */
export const eventually = <T>(check: () => T | Promise<T>): Promise<T> =>
  vi.waitFor(check, { timeout: 15_000 });
