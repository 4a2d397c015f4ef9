/*
 * Finds the ids of unused locations and deletes those it is given, leaving any question to the
 * user to its caller.
 */
import type { App } from '#/app/app';

export const LocationsActionsViewModel = {
  select: () => ({}),

  operations: (app: App) => ({
    async findEmptyLocations(): Promise<readonly number[]> {
      return (await app.repository.locationsService.getUnusedLocations()).map(({ id }) => id);
    },

    async deleteLocations(ids: readonly number[]): Promise<void> {
      await app.repository.locationsService.deleteUnusedLocations(ids);
    },
  }),
};
