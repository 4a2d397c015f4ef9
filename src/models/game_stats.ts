import type { CustomExtraStatsForGameState } from '#/models/custom_extra_stats_for_game_state';
import type { InfoGame } from '#/models/info_game';
import type { Pair } from '#/models/pair';
import type { PlayerState } from '#/models/player_state';

/** What all plays of one game add up to. */
export type GameStats = Readonly<{
  plays: readonly Readonly<{ playDate: string; quantity: number }>[];
  /** The results of everybody. */
  genericInfo: InfoGame;
  /** The owner of the device first, then whoever played most. */
  playersWithInfoGame: readonly Pair<PlayerState, InfoGame>[];
  /** null while nobody has scored. */
  bestScorePlayer: Pair<PlayerState, InfoGame> | null;
  customExtraStatsForGame: CustomExtraStatsForGameState;
}>;
