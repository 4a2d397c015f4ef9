import { useTheme } from '@mui/material';
import { useContext, useEffectEvent, useLayoutEffect } from 'react';
import { EntryContext } from '#/app/entry';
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
  const { onTop } = useContext(EntryContext);
  const turn = useEffectEvent(() => (onTop ? model.onUncovered() : model.onCovered()));
  // Before the sections look for what they miss.
  useLayoutEffect(() => turn(), [onTop]);

  const { currentGame: game, breadcrumbsGame } = model;
  if (!game) return null;
  return (
    <main style={{ height: '100%' }}>
      {/* A game that was opened from another one's page starts with its first section. */}
      <GameShowContainer key={breadcrumbsGame.length} game={game} model={model} />
      <AnimatedFloatingActionButton
        items={items}
        color={toColor(game.darkMutedColor) ?? palette.primary.main}
      />
    </main>
  );
}
