import type { Services } from '#/modules/services';

/**
 * For what BGG would add twice: notes that it is being sent, right before it is. A page that is closed
 * between the two leaves word that nothing was sent; otherwise it would have to wait until BGG's lists
 * are sure to show it. `what` names what is sent, `sending` this one try.
 */
export async function noteBeforeSending(
  { platform }: Services,
  what: string,
  sending: string,
  note: () => Promise<unknown>,
): Promise<void> {
  let isClosed = false;
  const stop = platform.page.onClosed(() => {
    isClosed = true;
    platform.keyValueStore.writeNow(keyOf(what), sending);
  });
  try {
    await platform.keyValueStore.remove(keyOf(what));
    await note();
  } finally {
    stop();
  }
  // A browser may bring a closed page back, but others rely on its word by now.
  if (isClosed) throw new Error('The page was closed before anything was sent');
}

export const wasNeverSent = async (
  { platform }: Services,
  what: string,
  sending: string,
): Promise<boolean> => (await platform.keyValueStore.read(keyOf(what))) === sending;

const keyOf = (what: string): string => `unsent.${what}`;
