export const ResDimensions = {
  /** Screens with room for the layouts of tablets, however they are held. */
  tablet: '(min-width: 600px) and (min-height: 600px)',

  /** The height of a playing card for a width of 1. */
  cardHeightRatio: 88 / 63,
};
