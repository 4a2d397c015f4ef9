export const ResDimensions = {
  /** Screens with room for the layouts of tablets, however they are held. */
  tablet: '(min-width: 600px) and (min-height: 600px)',
};
