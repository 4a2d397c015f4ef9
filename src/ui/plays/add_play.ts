import type { App } from '#/app/app';
import { now } from '#/extensions/date_time';
import { openNewPlay } from '#/ui/widgets/plays/open_new_play';

/** Opens the form of a new play. In the calendar, a day that was tapped is that of the play. */
export function addPlay(app: App): Promise<void> {
  const { plays, preferences } = app.store.getState();
  const day = preferences.playsListLayout === 'CALENDAR' ? plays.tappedDay : null;
  return openNewPlay(app, day ?? now());
}
