/**
 * For actions that a tap starts: further taps are ignored while the action runs, and give undefined. `show`
 * is called at its start and its end, whatever the outcome.
 */
export function oneAtATime<Args extends unknown[], R>(
  work: (...args: Args) => Promise<R>,
  show: (isRunning: boolean) => void = () => {},
): (...args: Args) => Promise<R | undefined> {
  let isRunning = false;
  const mark = (running: boolean) => {
    isRunning = running;
    show(running);
  };
  return async (...args) => {
    if (isRunning) return undefined;
    mark(true);
    try {
      return await work(...args);
    } finally {
      mark(false);
    }
  };
}
