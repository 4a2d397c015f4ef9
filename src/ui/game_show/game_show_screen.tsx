import { useViewModel } from '#/app/use_view_model';
import { GameShowContainer } from '#/ui/game_show/game_show_container';
import { useGameMenu } from '#/ui/game_show/use_game_menu';
import { GameShowContainerViewModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';

/** The page of one game, with the menu of what can be done with it. */
export function GameShowScreen() {
  const model = useViewModel(GameShowContainerViewModel);
  const menu = useGameMenu(model);
  const { currentGame: game } = model;
  return game && <GameShowContainer game={game} model={model} menu={menu} />;
}

GameShowScreen.reads = GameShowContainerViewModel.reads;
