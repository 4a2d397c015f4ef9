/*
 * Selects the two lists of games on the dashboard, the shelf of shame and the most played, both
 * read by updateListOfGamesDashboard.
 */
import { updateListOfGamesDashboard } from '#/lists/games';
import type { AppState } from '#/store/app_state';

export const ListOfGamesSpaceContainerViewModel = {
  select: ({ dashboard: { shelfOfShameGames, tenMorePlayedGames } }: AppState) => ({
    shelfOfShameGames,
    tenMorePlayedGames,
  }),

  reads: [updateListOfGamesDashboard],

  operations: () => ({}),
};
