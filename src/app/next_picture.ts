/**
 * Resolves when the browser has drawn all changes so far, such as the pressed state of a button. Slow work
 * that starts after it no longer delays them.
 */
export const nextPicture = () =>
  new Promise<void>(resolve => {
    requestAnimationFrame(() => {
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = () => {
        port1.close();
        resolve();
      };
      port2.postMessage(null);
    });
  });
