/** The device asks for reduced motion. Style sheets check that by themselves. */
export const wantsLessMotion = (): boolean =>
  matchMedia('(prefers-reduced-motion: reduce)').matches;
