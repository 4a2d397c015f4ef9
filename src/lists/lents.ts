import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { GameState } from '#/models/game_state';
import { readDate } from '#/models/stored_values';
import type { Services } from '#/modules/services';
import { LoadingLentsAction, LoadLentsAction } from '#/store/lents';

/** The games that others have, the one that is gone for longest first. */
export const updateLents = reading(
  ['Lent', 'BoardGame'],
  async (services: Services): Promise<void> => {
    const { lentsService, gamesService } = services.repository;
    const read = async () => {
      const rows = await lentsService.getLents();
      const games = await gamesService.getGamesByIds(rows.map(({ gameId }) => gameId));
      const gameOf = new Map(games.map(row => [row.id, GameState.fromRepository(row)]));
      return rows.flatMap(({ id, gameId, name, date }) => {
        const game = gameOf.get(gameId);
        return game ? { id, game, name, date: readDate(date) } : [];
      });
    };
    await reload(services, read, LoadLentsAction).finally(() =>
      services.store.dispatch(LoadingLentsAction(false)),
    );
  },
);
