const longest = 30;

/**
 * For long calculations: await the result after each step, so that taps and keys are handled whenever the
 * page has been busy for some milliseconds.
 */
export function takeBreaks(): () => Promise<void> {
  let start = performance.now();
  return async () => {
    if (performance.now() - start < longest) return;
    await new Promise(resolve => setTimeout(resolve));
    start = performance.now();
  };
}
