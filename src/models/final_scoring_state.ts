import type { PlayersPlaysState } from '#/models/players_plays_state';

/** One line of a game's score sheet; with points when it stands in a player's column. */
export type FinalScoringCategoryState = Readonly<{
  id: number | null;
  name: string;
  description: string | null;
  points: number | null;
}>;

/** One player's column of the score sheet. */
export type FinalScoringState = Readonly<{
  playersPlays: PlayersPlaysState;
  categories: readonly FinalScoringCategoryState[];
  winner: boolean;
}>;
