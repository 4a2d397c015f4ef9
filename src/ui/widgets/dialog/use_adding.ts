import { useState } from 'react';

/** Asks for something new and stores it. Meanwhile a sheet cannot be confirmed: it would lack it. */
export function useAdding<Args extends unknown[]>(
  add: (...args: Args) => Promise<void>,
): readonly [boolean, (...args: Args) => Promise<void>] {
  const [isAdding, setAdding] = useState(false);
  const start = async (...args: Args) => {
    setAdding(true);
    try {
      await add(...args);
    } finally {
      setAdding(false);
    }
  };
  return [isAdding, start];
}
