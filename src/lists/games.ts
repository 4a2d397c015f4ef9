import { arrangeGames } from '#/lists/game_list';
import { reading } from '#/lists/reading';
import type { GameState } from '#/models/game_state';
import { readCollection } from '#/modules/collection';
import type { Services } from '#/modules/services';
import {
  LoadShelfOfShameGamesDashboardAction,
  LoadTenMorePlayedGamesDashboardAction,
} from '#/store/dashboard';
import { LoadGamesAction } from '#/store/games';

/** The collection as its filters and its order show it. */
export const updateGames = reading(
  ['BoardGame', 'Plays'],
  async (services: Services, show): Promise<void> => {
    const games = await readCollection(services);
    const arranged = arrangeGames(games, services.store.getState().games);
    show(LoadGamesAction(arranged));
  },
  ({ games: { games, ...settings } }) => Object.values(settings),
);

/**
 * The owned games that still wait for their first play, and the ten that were played most. As long as
 * fewer were played, others fill the second list.
 */
export const updateListOfGamesDashboard = reading(
  ['BoardGame', 'Plays'],
  async (services: Services, show): Promise<void> => {
    const games = await readCollection(services);
    show(
      LoadShelfOfShameGamesDashboardAction(games.filter(isOnShelfOfShame)),
      LoadTenMorePlayedGamesDashboardAction([...games].sort(mostPlayedFirst).slice(0, 10)),
    );
  },
);

const isOnShelfOfShame = ({ own, expansion, countPlays }: GameState): boolean =>
  own && !expansion && !countPlays;

const mostPlayedFirst = (a: GameState, b: GameState): number =>
  (b.countPlays ?? 0) - (a.countPlays ?? 0);
