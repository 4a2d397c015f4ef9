import { startTransition, useEffect, useState } from 'react';
import { nextPicture } from '#/app/next_picture';

/**
 * False until the browser has shown a view for the first time. What lies beyond the edges of the screen
 * can wait for the moment after that.
 */
export function useWasDrawn(): boolean {
  const [wasDrawn, setWasDrawn] = useState(false);
  useEffect(() => void nextPicture().then(() => startTransition(() => setWasDrawn(true))), []);
  return wasDrawn;
}
