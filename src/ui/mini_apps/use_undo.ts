import { useState } from 'react';

/** Undoes the changes since the page was opened, step by step. */
export function useUndo() {
  const [steps, setSteps] = useState<readonly (() => void)[]>([]);
  const last = steps.at(-1);
  return {
    /** Gets what takes the change back. */
    remember: (step: () => void) => setSteps(old => [...old, step]),
    forget: () => setSteps([]),
    undo: last
      ? () => {
          setSteps(steps.slice(0, -1));
          last();
        }
      : null,
  };
}
