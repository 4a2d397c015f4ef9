/**
 * The browser has drawn what was changed so far, such as the button that was tapped. What is done after
 * that no longer holds it up.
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
