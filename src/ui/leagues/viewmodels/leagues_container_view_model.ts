/*
 * Offers the stored leagues and the reading that refreshes them, without any operations.
 */
import { updateLeagues } from '#/lists/leagues';
import type { AppState } from '#/store/app_state';

export const LeaguesContainerViewModel = {
  select: ({ leagues }: AppState) => leagues,

  reads: [updateLeagues],

  operations: () => ({}),
};
