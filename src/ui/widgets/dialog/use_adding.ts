import { useState } from 'react';

/** Asks for something new and stores it. Meanwhile a sheet cannot be confirmed: it would lack it. */
export function useAdding(add: () => Promise<void>): readonly [boolean, () => Promise<void>] {
  const [isAdding, setAdding] = useState(false);
  const start = async () => {
    setAdding(true);
    try {
      await add();
    } finally {
      setAdding(false);
    }
  };
  return [isAdding, start];
}
