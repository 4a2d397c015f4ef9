import type { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';

export type LeagueState = Readonly<{
  id: number | null;
  name: string;
  players: readonly PlayerState[];
  location: LocationState | null;
  games: readonly GameState[];
  numberOfPlaysByGame: number;
  completed: boolean;
  createdDate: string | null;
  /** How much of the league has been played, 0 to 100; null until computed. */
  percentage: number | null;
}>;
