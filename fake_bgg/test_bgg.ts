import { afterAll, beforeEach, vi } from 'vitest';
import { type BggForTests, startBggForTests } from './with_relay';

/**
 * Starts the stand-in for BGG for all tests of a file, and resets it before each. Errors that a test provokes
 * are not printed.
 */
export async function bggForTests(
  options?: Parameters<typeof startBggForTests>[0],
): Promise<BggForTests> {
  const service = await startBggForTests(options);
  afterAll(() => service.close());
  beforeEach(() => {
    vi.restoreAllMocks();
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    vi.spyOn(console, 'error').mockImplementation(() => {});
    service.bgg.reset();
  });
  return service;
}
