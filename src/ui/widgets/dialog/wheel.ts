/** A wheel with equal slices. It is measured in turns: the first slice is at the top at 0. */
export const Wheel = {
  /** Where a spin ends: some whole turns further, at any place of the wheel alike. */
  spin: (start: number, random: () => number = Math.random): number =>
    start + 10 + Math.floor(10 * random()) + random(),

  /** The position of the slice at the top once the wheel has been turned so far. */
  getSliceAt: (turns: number, slices: number): number =>
    Math.floor(((turns + 1 / (2 * slices)) % 1) * slices),
};
