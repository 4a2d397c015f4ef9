import { useRef, useState } from 'react';

/** For work that a button starts: whether it is running, and the way to start it, once at a time. */
export function useBusy<Args extends unknown[]>(
  work: (...args: Args) => Promise<unknown>,
): readonly [isBusy: boolean, start: (...args: Args) => Promise<void>] {
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);
  const start = async (...args: Args) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      await work(...args);
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  };
  return [isBusy, start];
}
