import { startTransition, useEffect, useState } from 'react';
import { nextPicture } from '#/app/next_picture';

/**
 * False until the browser has drawn the view for the first time. Content beyond the edges of the screen can
 * wait until then.
 */
export function useWasDrawn(): boolean {
  const [wasDrawn, setWasDrawn] = useState(false);
  useEffect(() => void nextPicture().then(() => startTransition(() => setWasDrawn(true))), []);
  return wasDrawn;
}
