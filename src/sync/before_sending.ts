import type { Services } from '#/modules/services';

/**
 * For plays and games, which BGG adds twice if they are sent twice: notes each try right before sending. If
 * the page is closed in between, it leaves a mark that nothing was sent. Without the mark, the next try would
 * have to wait until BGG's lists are up to date. `what` names what is sent, `sending` this one try.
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
  // A browser may bring a closed page back, but the next start already relies on its mark.
  if (isClosed) throw new Error('The page was closed before anything was sent');
}

export const wasNeverSent = async (
  { platform }: Services,
  what: string,
  sending: string,
): Promise<boolean> => (await platform.keyValueStore.read(keyOf(what))) === sending;

const keyOf = (what: string): string => `unsent.${what}`;
