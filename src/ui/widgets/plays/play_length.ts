import { getStringDB, minutesSince, time000 } from '#/extensions/date_time';

/** After more time than this the play was hardly logged right after its end. */
const longestPlay = 10 * 60;

/** A play that began just now is still being played. */
const shortestPlay = 5;

/**
 * The minutes since a play began, offered as its length while it has none. A play at midnight has no
 * time of day, and one in the future has not begun.
 */
export function proposedLength(date: string, length: number | null): number | null {
  if (length || getStringDB(date) === time000(date)) return null;
  const minutes = minutesSince(date);
  return minutes >= shortestPlay && minutes < longestPlay ? minutes : null;
}
