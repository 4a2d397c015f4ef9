/*
 * Chooses between the list and the calendar by the stored layout, and gives both the same model
 * and the same way to open a play.
 */
import { useCallback } from 'react';
import { useApp, useToday } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { PlayState } from '#/models/play_state';
import { PlaysCalendar } from '#/ui/plays/plays_calendar';
import { PlaysList } from '#/ui/plays/plays_list';
import { PlaysContainerViewModel } from '#/ui/plays/viewmodels/plays_container_view_model';
import { openPlay } from '#/ui/plays_show/open_play';

/** The logged plays, as a list or in a calendar. */
export function PlaysContainer() {
  const app = useApp();
  const model = useViewModel(PlaysContainerViewModel);
  const open = useCallback((play: PlayState) => openPlay(app, play), [app]);
  const today = useToday();
  if (model.playsListLayout !== 'CALENDAR') return <PlaysList model={model} onTap={open} />;
  // A new day changes the key, so the calendar is mounted afresh and its openCalendar effect runs
  // again.
  return <PlaysCalendar key={today} model={model} onTap={open} />;
}
