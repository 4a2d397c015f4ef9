/** Numbers that look like chance but are the same at every start. */
export type Chance = Readonly<{
  /** From `from` to `to`, both included. */
  between(from: number, to: number): number;
  pick<T>(list: readonly T[]): T;
  /** Different ones, in any order. */
  some<T>(list: readonly T[], count: number): T[];
  /** True once in `times`. */
  once(times: number): boolean;
}>;

export function chance(seed: number): Chance {
  let state = Math.imul(seed + 1, 0x9e3779b1);
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const between = (from: number, to: number) => from + Math.floor(next() * (to - from + 1));
  const pick = <T>(list: readonly T[]): T => {
    const chosen = list[between(0, list.length - 1)];
    if (chosen === undefined) throw new Error('There is nothing to pick from');
    return chosen;
  };
  return {
    between,
    pick,
    some(list, count) {
      const left = [...list];
      return Array.from({ length: Math.min(count, left.length) }, () => {
        const [chosen] = left.splice(between(0, left.length - 1), 1);
        return chosen as (typeof left)[number];
      });
    },
    once: times => between(1, times) === 1,
  };
}
