/*
 * Joins the lent entries with their games and shows them in the order in which getLents returns
 * the rows.
 */
import { reading } from '#/lists/reading';
import { readDate } from '#/models/stored_values';
import { readGamesByIds } from '#/modules/collection';
import type { Services } from '#/modules/services';
import { LoadLentsAction } from '#/store/lents';

/** The games that others have, the one that is gone for longest first. */
export const updateLents = reading(
  ['Lent', 'BoardGame'],
  async (services: Services, show): Promise<void> => {
    const rows = await services.repository.lentsService.getLents();
    const games = await readGamesByIds(
      services,
      rows.map(({ gameId }) => gameId),
    );
    // One game can occur in several rows, so each row looks its game up by id. A row whose game
    // was not found yields an empty list, which flatMap removes.
    const gameOf = new Map(games.map(game => [game.id, game]));
    const lents = rows.flatMap(({ id, gameId, name, date }) => {
      const game = gameOf.get(gameId);
      return game ? { id, game, name, date: readDate(date) } : [];
    });
    show(LoadLentsAction(lents));
  },
);
