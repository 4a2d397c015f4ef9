/** For texts on the screen and in the pictures that are shared. */
export const fontFamily = 'Roboto, system-ui, sans-serif';
