/*
 * Offers a counter for each kind of game that the preferences show, and opens the games of that
 * kind when one is chosen. The numbers are those that updateColletions reads.
 */
import type { App } from '#/app/app';
import { updateColletions } from '#/lists/plays';
import { SearchGameType } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { searchGameTypes } from '#/store/search_game_types';
import { openGames } from '#/ui/games/open_games';

export const CollectionGamesViewModel = {
  select: ({ preferences, dashboard }: AppState) => ({
    counters: SearchGameType.flatMap(type => {
      // Both values are keys: one into the preferences, the other into dashboard.collection.
      const { dashboard: isShown, count } = searchGameTypes[type];
      return preferences[isShown] ? { type, count: dashboard.collection[count] } : [];
    }),
  }),

  reads: [updateColletions],

  operations: (app: App) => ({ showGames: (type: SearchGameType) => openGames(app, type) }),
};
