import { useCallback } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { PlayState } from '#/models/play_state';
import { PlaysCalendar } from '#/ui/plays/plays_calendar';
import { PlaysList } from '#/ui/plays/plays_list';
import { PlaysContainerViewModel } from '#/ui/plays/viewmodels/plays_container_view_model';

/** The logged plays, as a list or in a calendar. */
export function PlaysContainer() {
  const { navigator } = useApp();
  const model = useViewModel(PlaysContainerViewModel);
  const openPlay = useCallback(
    (play: PlayState) => void navigator.push('/play', play),
    [navigator],
  );
  const Layout = model.playsListLayout === 'CALENDAR' ? PlaysCalendar : PlaysList;
  return <Layout model={model} onTap={openPlay} />;
}
