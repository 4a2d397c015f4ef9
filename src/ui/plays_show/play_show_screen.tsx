import { useTheme } from '@mui/material';
import { useEffect, useEffectEvent } from 'react';
import { useUncovered } from '#/app/entry';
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
  useUncovered(model.onUncovered);
  const leave = useEffectEvent(model.onLeave);
  useEffect(() => () => void leave(), []);
  if (!play) return null;
  return (
    <main style={{ height: '100%' }}>
      {/* Playing again puts another play into the place of this one. */}
      <PlayShowContainer
        key={play.id}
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
