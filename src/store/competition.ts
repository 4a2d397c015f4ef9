import type { ComplexGameState } from '#/models/complex_game_state';
import type { StoredGame } from '#/models/game_state';
import type { ImageState } from '#/models/image_state';
import type { LocationState } from '#/models/location_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';

/* Fields that leagues and game nights share. */

/** The form of a new one. */
export type NewCompetition = Readonly<{
  name: string;
  location: LocationState | null;
  games: readonly StoredGame[];
  players: readonly PlayerState[];
  /** The weight classes of the games. */
  complexGames: readonly ComplexGameState[];
  isAddingPlay: boolean;
}>;

export const newCompetition: NewCompetition = {
  name: '',
  location: null,
  games: [],
  players: [],
  complexGames: [],
  isAddingPlay: false,
};

/** The plays of a league or game night, as its page shows them. */
export type CompetitionPlays = Readonly<{
  /** Newest first; null until they have been read. */
  plays: readonly PlayState[] | null;
  /** The standings. */
  players: readonly PlayerScore[];
  complexGames: readonly ComplexGameState[];
  images: readonly ImageState[];
}>;

export const unreadPlays: CompetitionPlays = {
  plays: null,
  players: [],
  complexGames: [],
  images: [],
};
