import { useEffect, useEffectEvent, useState } from 'react';
import { useClose } from '#/app/entry';

/**
 * Reads what a dialog offers and tells when it is there. A dialog that has nothing to offer would
 * only be in the way: it closes, and the error goes on to where all errors are told.
 */
export function useLoad(load: () => Promise<unknown>): boolean {
  const close = useClose();
  const [loaded, setLoaded] = useState(false);
  const start = useEffectEvent(async () => {
    try {
      await load();
      setLoaded(true);
    } catch (error) {
      close();
      throw error;
    }
  });
  useEffect(() => void start(), []);
  return loaded;
}
