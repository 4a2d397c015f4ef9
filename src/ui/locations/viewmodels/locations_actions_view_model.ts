import type { App } from '#/app/app';
import { updateLocations } from '#/lists/locations';

export const LocationsActionsViewModel = {
  select: () => ({}),

  operations: (app: App) => ({
    /** Counted anew: an import may have brought plays since the list was read. */
    async findEmptyLocations(): Promise<readonly number[]> {
      await updateLocations(app);
      const { locations } = app.store.getState().locations;
      return locations.filter(({ countPlays }) => countPlays === 0).map(({ id }) => id);
    },

    async deleteLocations(ids: readonly number[]): Promise<void> {
      await app.repository.transaction(async ({ locationsService }) => {
        for (const id of ids) await locationsService.deleteLocationById(id);
      });
    },
  }),
};
