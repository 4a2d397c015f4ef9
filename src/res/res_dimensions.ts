export const ResDimensions = {
  /** Whether a screen has room for the layouts of tablets, however it is held. */
  isTable: (width: number, height: number): boolean => Math.min(width, height) >= 600,

  /** The height of a playing card for a width of 1. */
  cardHeightRatio: 88 / 63,
};
