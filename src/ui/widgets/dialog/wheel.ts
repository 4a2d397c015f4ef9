/** A wheel with equal slices. It is measured in turns: the first slice is at the top at 0. */
export const Wheel = {
  /**
   * The end of a spin: some whole turns further, and at each place of the wheel with the same probability.
   */
  spin: (start: number, random: () => number = Math.random): number =>
    start + 10 + Math.floor(10 * random()) + random(),

  /** The position of the slice at the top once the wheel has been turned so far. */
  getSliceAt: (turns: number, slices: number): number =>
    Math.floor(((turns + 1 / (2 * slices)) % 1) * slices),
};
