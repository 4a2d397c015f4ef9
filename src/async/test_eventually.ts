import { vi } from 'vitest';

/** Repeats a check until background work has finished, which takes its time on a busy computer. */
export const eventually = <T>(check: () => T | Promise<T>): Promise<T> =>
  vi.waitFor(check, { timeout: 15_000 });
