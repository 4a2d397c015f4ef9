import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import { isToday, now, time000 } from '#/extensions/date_time';
import type { PlaysNewState } from '#/store/new_play';
import { takeWaitingPlay } from '#/ui/widgets/plays/begun_play';

/**
 * Opens the form of a new play, of today unless another day is given. If the application was closed over one,
 * that comes first.
 */
export async function openNewPlay(
  app: App,
  day = now(),
  openedFrom: PlaysNewState['openedFrom'] = {},
): Promise<void> {
  const isWanted = stillHere(app);
  if ((await resumeNewPlay(app)) || !isWanted()) return;
  // Only today's plays get the present time.
  const dateTime = isToday(day) ? now() : time000(day);
  void app.navigator.push('/new-play', { game: null, metting: null, dateTime, openedFrom });
}

/** Goes on with the play over which the application was closed. Tells whether there was one. */
export async function resumeNewPlay(app: App, isWanted = stillHere(app)): Promise<boolean> {
  const form = await takeWaitingPlay(app, isWanted);
  if (form) void app.navigator.push('/new-play', form);
  return form !== null;
}
