/**
 * On a phone that lies on its side, what else stands above each other stands side by side, or the lower
 * part would be out of sight.
 */
export const lying = '@media (max-height: 500px) and (min-width: 450px)';

/** There a phone's keyboard leaves room for a few rows only, so these are as low as a finger allows. */
export const besideKeyboard = '@media (max-height: 480px)';
