import type { GameState } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';

/** One game played over several plays. */
export type CampaignState = Readonly<{
  id: number | null;
  name: string;
  game: GameState;
  completed: boolean;
  createdDate: string | null;
  players: readonly PlayersCampaignState[];
}>;

/** One player's result in a campaign. */
export type PlayersCampaignState = Readonly<{
  id: number | null;
  player: PlayerState;
  score: number | null;
  winner: boolean;
}>;
