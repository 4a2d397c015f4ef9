import type { App } from '#/app/app';
import { isToday, now, time000 } from '#/extensions/date_time';
import { takeBegunPlay } from '#/ui/plays_new/begun_play';

/** Opens the form of a new play, of today unless another day is given. */
export function openNewPlay({ navigator }: App, day = now()): void {
  // Only today's plays get the present time.
  const dateTime = isToday(day) ? now() : time000(day);
  void navigator.push('/new-play', { game: null, metting: null, dateTime });
}

/** Goes on where the application was closed. */
export async function resumeNewPlay(app: App): Promise<void> {
  const form = await takeBegunPlay(app);
  if (form) void app.navigator.push('/new-play', form);
}
