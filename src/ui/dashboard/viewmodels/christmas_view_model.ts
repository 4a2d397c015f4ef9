/*
 * Passes the dashboard's gamesThisYear on as count; updateGamesThisYear is its reader.
 */
import { updateGamesThisYear } from '#/lists/christmas';
import type { AppState } from '#/store/app_state';

export const ChristmasViewModel = {
  select: ({ dashboard }: AppState) => ({ count: dashboard.gamesThisYear }),

  reads: [updateGamesThisYear],

  operations: () => ({}),
};
