/*
 * Finds the players that nothing uses and deletes players by id, straight in the repository and
 * without touching the store.
 */
import type { App } from '#/app/app';

export const PlayersActionsViewModel = {
  select: () => ({}),

  operations: (app: App) => ({
    async findEmptyPlayers(): Promise<readonly number[]> {
      return (await app.repository.playersService.getUnusedPlayers()).map(({ id }) => id);
    },

    async deletePlayers(ids: readonly number[]): Promise<void> {
      await app.repository.playersService.deleteUnusedPlayers(ids);
    },
  }),
};
