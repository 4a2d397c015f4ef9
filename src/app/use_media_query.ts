/*
 * Follows a CSS media query and draws the component again when its answer changes.
 */
import { useCallback, useSyncExternalStore } from 'react';

/** Whether a CSS media query matches. */
export function useMediaQuery(query: string): boolean {
  // React subscribes anew whenever this function changes, so it stays the same per query.
  const subscribe = useCallback(
    (listener: () => void) => {
      const media = matchMedia(query);
      media.addEventListener('change', listener);
      return () => media.removeEventListener('change', listener);
    },
    [query],
  );
  return useSyncExternalStore(subscribe, () => matchMedia(query).matches);
}
