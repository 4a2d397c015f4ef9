import { useTheme } from '@mui/material';
import { useViewModel } from '#/app/use_view_model';
import { toColor } from '#/extensions/string';
import { GameShowContainer } from '#/ui/game_show/game_show_container';
import { useGameMenu } from '#/ui/game_show/use_game_menu';
import { GameShowContainerViewModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';
import { AnimatedFloatingActionButton } from '#/ui/widgets/animated_floating_action_button';

/** The page of one game, with the menu of what can be done with it. */
export function GameShowScreen() {
  const { palette } = useTheme();
  const model = useViewModel(GameShowContainerViewModel);
  const items = useGameMenu(model);
  const { currentGame: game } = model;
  if (!game) return null;
  return (
    <main style={{ height: '100%' }}>
      <GameShowContainer game={game} model={model} />
      <AnimatedFloatingActionButton
        items={items}
        color={toColor(game.darkMutedColor) ?? palette.primary.main}
      />
    </main>
  );
}
