import { useDeferredValue } from 'react';

/**
 * False while a view is drawn for the first time. What lies beyond the edges of the screen can wait
 * for the moment after that.
 */
export const useWasDrawn = (): boolean => useDeferredValue(true, false);
