import { expect, test } from 'vitest';
import { serviceLater } from './service_later';

class Sum {
  readonly #start: number;
  constructor(start: number) {
    this.#start = start;
  }
  add = async (number: number) => this.#start + number;
  /**
   * Reads `#start` through `this.add`, so it works only if called on the real instance.
   */
  async twice(number: number): Promise<number> {
    return (await this.add(number)) * 2;
  }
}

test('a service is loaded once, when it is first needed, and again if that failed', async () => {
  const loaded: number[] = [];
  const sum = serviceLater(async () => {
    loaded.push(loaded.length);
    if (loaded.length === 1) throw new Error('No connection');
    return new Sum(10);
  });
  // An async function may return it.
  expect(await Promise.resolve(sum)).toBe(sum);
  expect(loaded).toEqual([]);
  await expect(sum.add(1)).rejects.toThrow('No connection');
  // Both calls share the second load: 10 + 1 = 11, and 11 * 2 = 22.
  expect(await Promise.all([sum.add(1), sum.twice(1)])).toEqual([11, 22]);
  expect(loaded).toHaveLength(2);
});
