/** The user has asked their device for it. Style sheets ask by themselves. */
export const wantsLessMotion = (): boolean =>
  matchMedia('(prefers-reduced-motion: reduce)').matches;
