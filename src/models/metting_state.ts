import type { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';

/** A game night. */
export type MettingState = Readonly<{
  id: number | null;
  name: string;
  players: readonly PlayerState[];
  location: LocationState | null;
  games: readonly GameState[];
  /** Under way. */
  active: boolean;
  finished: boolean;
  initialDate: string | null;
}>;
