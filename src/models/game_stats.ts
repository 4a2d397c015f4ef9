import type { CustomExtraStatsForGameState } from '#/models/custom_extra_stats_for_game_state';
import type { PlayerState } from '#/models/player_state';

/** Totals of all plays of a game. */
export type GameStats = Readonly<{
  plays: readonly Readonly<{ playDate: string; quantity: number }>[];
  /** The owner of the device comes first, then the others by their number of plays. */
  players: readonly PlayerStats[];
  /** null while nobody has scored. */
  bestScorePlayer: PlayerStats | null;
  /** Across all players; null if there is none. */
  victoryWithWorseScore: number | null;
  defeatWithBestScore: number | null;
  defeatWithWorseScore: number | null;
  customExtraStatsForGame: CustomExtraStatsForGameState;
}>;

type PlayerStats = Readonly<{
  player: PlayerState;
  playsCount: number;
  playsWin: number;
  bestScore: number | null;
}>;
