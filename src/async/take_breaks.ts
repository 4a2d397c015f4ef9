const longest = 30;

/**
 * For a calculation in many steps: awaited after each of them, it lets taps and keys through whenever
 * the page has been busy for some milliseconds.
 */
export function takeBreaks(): () => Promise<void> {
  let start = performance.now();
  return async () => {
    if (performance.now() - start < longest) return;
    await new Promise(resolve => setTimeout(resolve));
    start = performance.now();
  };
}
