import { useViewModel } from '#/app/use_view_model';
import { PlayShowContainer } from '#/ui/plays_show/play_show_container';
import { usePlayMenu } from '#/ui/plays_show/use_play_menu';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';

/** The page of one logged play, with the menu of what can be done with it. */
export function PlayShowScreen() {
  const model = useViewModel(PlayShowContainerViewModel);
  const { play } = model;
  const { items, selectPlayers } = usePlayMenu(model);
  return (
    play && (
      <PlayShowContainer play={play} model={model} menu={items} onSelectPlayers={selectPlayers} />
    )
  );
}
