import type { App } from '#/app/app';
import { openNewPlay } from '#/ui/plays_new/open_new_play';

/** Opens the form of a new play. The calendar has said of which day it is. */
export function addPlay(app: App): void {
  const { plays, preferences } = app.store.getState();
  if (preferences.playsListLayout === 'CALENDAR') openNewPlay(app, plays.date);
  else openNewPlay(app);
}
