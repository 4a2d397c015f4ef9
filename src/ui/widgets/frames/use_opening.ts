import { useCallback, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import type { Problem } from '#/lists/ask_bgg';

/**
 * For what has to come from BGG before its page can open: one thing at a time, which is `opening`
 * meanwhile. The user hears why it does not come.
 */
export function useOpening<T>(open: (thing: T) => Promise<Problem>) {
  const app = useApp();
  const [opening, setOpening] = useState<T | null>(null);
  const isOpening = useRef(false);
  const start = useCallback(
    async (thing: T) => {
      if (isOpening.current) return;
      isOpening.current = true;
      setOpening(thing);
      try {
        const problem = await open(thing);
        if (problem) showSnackbar(app, app.texts.text(problem), { error: true });
      } finally {
        isOpening.current = false;
        setOpening(null);
      }
    },
    [app, open],
  );
  return { opening, open: start };
}
