/*
 * Shows the common statistics screen for one game, with the view model for games and a muted
 * colour of the game that suits the theme.
 */
import { useTheme } from '#/app/theme';
import { GameState } from '#/models/game_state';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { StatsScreen } from '#/ui/widgets/statistics/stats_screen';
import { GameStatsViewModel } from '#/ui/widgets/statistics/viewmodels/game_stats_view_model';

export const StatsSection = ({ game }: GameSectionProps) => (
  <StatsScreen
    viewModel={GameStatsViewModel}
    color={GameState.getMutedColorByTheme(game, useTheme())}
  />
);
