import type { App } from '#/app/app';
import { updatePlayers } from '#/lists/players';

export const PlayersActionsViewModel = {
  select: () => ({}),

  operations: (app: App) => ({
    /** Counted anew: an import may have brought plays since the list was read. */
    async findEmptyPlayers(): Promise<readonly number[]> {
      await updatePlayers(app);
      const { players } = app.store.getState().players;
      return players.filter(({ countPlays }) => countPlays === 0).map(({ id }) => id);
    },

    async deletePlayers(ids: readonly number[]): Promise<void> {
      await app.repository.transaction(async ({ playersService }) => {
        for (const id of ids) await playersService.deletePlayerById(id);
      });
    },
  }),
};
