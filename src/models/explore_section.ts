import type { ExploreType } from '#/models/enumerations';
import type { PlayerState } from '#/models/player_state';

/** One BGG user whose collection and plays can be explored. */
export type ExploreSection = Readonly<{
  type: ExploreType;
  username: string;
  player: PlayerState | null;
}>;
