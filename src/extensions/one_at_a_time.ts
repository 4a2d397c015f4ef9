/** For what a tap starts: while it is at work a further tap does nothing, and gives undefined. */
export function oneAtATime<Args extends unknown[], R>(
  work: (...args: Args) => Promise<R>,
): (...args: Args) => Promise<R | undefined> {
  let isRunning = false;
  return async (...args) => {
    if (isRunning) return undefined;
    isRunning = true;
    try {
      return await work(...args);
    } finally {
      isRunning = false;
    }
  };
}
