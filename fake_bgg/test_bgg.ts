import { afterAll, beforeEach, vi } from 'vitest';
import { type BggForTests, startBggForTests } from './with_relay';

/**
 * The stand-in for BGG beside all tests of a file, as new for each of them. What goes wrong in them
 * on purpose is not printed.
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
