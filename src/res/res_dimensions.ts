export const ResDimensions = {
  /** Screens with room for the layouts of tablets, however they are held. */
  tablet: '(min-width: 600px) and (min-height: 600px)',

  /** Phones on which the user has chosen large letters: a line has room for a few words. */
  largeLetters: '(max-width: 18em)',
};
