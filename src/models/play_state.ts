import type { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';

/** One logged play. */
export type PlayState = Readonly<{
  id: number;
  playDate: string;
  game: GameState;
  location: LocationState | null;
  notes: string | null;
  online: boolean;
  bggPlayId: number | null;
  /** Minutes. */
  length: number | null;
  incomplete: boolean;
  players: readonly PlayersPlaysState[];
  mettingId: number | null;
  leagueId: number | null;
  campaignId: number | null;
  expansionBggIds: readonly number[];
  /** How many plays the entry stands for. */
  quantity: number;
  tags: readonly string[];
  noInStats: boolean;
}>;
