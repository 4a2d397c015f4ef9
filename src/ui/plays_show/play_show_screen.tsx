import { useTheme } from '@mui/material';
import { useViewModel } from '#/app/use_view_model';
import { toColor } from '#/extensions/string';
import { PlayShowContainer } from '#/ui/plays_show/play_show_container';
import { usePlayMenu } from '#/ui/plays_show/use_play_menu';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { AnimatedFloatingActionButton } from '#/ui/widgets/animated_floating_action_button';

/** The page of one logged play, with the menu of what can be done with it. */
export function PlayShowScreen() {
  const { palette } = useTheme();
  const model = useViewModel(PlayShowContainerViewModel);
  const { play } = model;
  const { items, selectPlayers } = usePlayMenu(model);
  if (!play) return null;
  return (
    <main style={{ height: '100%' }}>
      <PlayShowContainer
        play={play}
        model={model}
        onSelectPlayers={selectPlayers}
        menu={
          <AnimatedFloatingActionButton
            items={items}
            color={toColor(play.game.darkMutedColor) ?? palette.primary.main}
          />
        }
      />
    </main>
  );
}
