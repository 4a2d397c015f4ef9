/**
 * For what a tap starts: while it is at work a further tap does nothing, and gives undefined. `show`
 * is told when it begins and when it has ended, whatever the outcome.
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
