import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { toColor } from '#/extensions/string';
import { PlayerShowContainer } from '#/ui/player_show/player_show_container';
import { usePlayerMenu } from '#/ui/player_show/use_player_menu';
import {
  PlayerFiguresViewModel,
  PlayerShowContainerViewModel,
} from '#/ui/player_show/viewmodels/player_show_container_view_model';

/** The page of one player, with the menu of what can be done; or that of all plays. */
export function PlayerShowScreen() {
  const { primary } = useTheme();
  const model = useViewModel(PlayerShowContainerViewModel);
  const menu = usePlayerMenu(model);
  const color = toColor(model.player?.color ?? null) ?? primary;
  return <PlayerShowContainer model={model} color={color} menu={menu} />;
}

PlayerShowScreen.reads = [...PlayerShowContainerViewModel.reads, ...PlayerFiguresViewModel.reads];
