import { pointInTime } from '#/extensions/date_time';
import type { Services } from '#/modules/services';
import { mayBeUnlisted } from '#/sync/settle';

/**
 * For plays and games, which BGG adds twice if they are sent twice: notes each try right before sending. If
 * the page is closed in between, it leaves a mark that nothing was sent. Without the mark, the next try would
 * have to wait until BGG's lists are up to date. `what` names what is sent, and `note` gets the time of the try.
 */
export async function noteBeforeSending(
  { platform }: Services,
  what: string,
  note: (date: string) => Promise<unknown>,
): Promise<void> {
  const date = pointInTime();
  let isClosed = false;
  const stop = platform.page.onClosed(() => {
    isClosed = true;
    platform.keyValueStore.writeNow(keyOf(what), date);
  });
  try {
    await note(date);
  } finally {
    stop();
  }
  // A browser may bring a closed page back, but the next start already relies on its mark.
  if (isClosed) throw new Error('The page was closed before anything was sent');
}

/** Whether BGG may have got the last try, which was at this time, though its lists do not show it. */
export const mayHaveArrived = async (
  { platform }: Services,
  what: string,
  date = '',
): Promise<boolean> =>
  mayBeUnlisted(date) && (await platform.keyValueStore.read(keyOf(what))) !== date;

const keyOf = (what: string): string => `unsent.${what}`;
