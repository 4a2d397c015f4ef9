import type { App } from '#/app/app';
import { isToday, now, time000 } from '#/extensions/date_time';

/** Opens the form of a new play, of today unless another day is given. */
export function openNewPlay({ navigator }: App, day = now()): void {
  // What was played on another day was not played at this hour.
  const dateTime = isToday(day) ? now() : time000(day);
  void navigator.push('/new-play', { game: null, metting: null, dateTime });
}
