import { sum } from '#/extensions/list';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import type { FinalScoringCategoryRepository } from '#/models/repository/final_scoring_category_repository';
import type { Stored } from '#/models/repository/record';
import type { TeamState } from '#/models/team_state';

/** One line of a game's score sheet; with points when it stands in a player's column. */
export type FinalScoringCategoryState = Readonly<{
  id: number;
  name: string;
  description: string | null;
  points: number | null;
}>;

/** A column of the score sheet: that of a player, or of a team. */
export type FinalScoringState = Readonly<{
  /** The player's result, or the one that stands for the team. */
  playersPlays: PlayersPlaysState;
  team: TeamState | null;
  categories: readonly FinalScoringCategoryState[];
  /** null as long as nobody has said it. */
  winner: boolean | null;
}>;

export const FinalScoringCategoryState = {
  fromRepository: (row: Stored<FinalScoringCategoryRepository>): FinalScoringCategoryState => ({
    id: row.id,
    name: row.name,
    description: row.description,
    points: null,
  }),
};

export const FinalScoringState = {
  /** null for players without points in the sheet: they keep the score of the play. */
  getTotal: ({ categories, playersPlays }: FinalScoringState): number | null =>
    categories.some(({ points }) => points !== null)
      ? sum(categories.map(({ points }) => points ?? 0))
      : playersPlays.score,
};
