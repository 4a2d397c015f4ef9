import { CommonsViewModel } from '#/commons/commons_view_model';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** Every list that is loaded once and may show what a job has changed. */
const lists: readonly ((services: Services) => unknown)[] = [
  CommonsViewModel.updateGames,
  CommonsViewModel.updateAllPlays,
  CommonsViewModel.updatePlayers,
  CommonsViewModel.updateLocations,
  CommonsViewModel.updateListOfGamesDashboard,
  CommonsViewModel.updateAllTags,
  CommonsViewModel.updateLents,
  CommonsViewModel.updateCustomFields,
  CommonsViewModel.updateMettings,
  CommonsViewModel.updateActiveMettingInDashboardFromMettings,
  CommonsViewModel.updatePlaysInActiveDashboardMetting,
  CommonsViewModel.updateLeagues,
  CommonsViewModel.updateCampaigns,
  CommonsViewModel.updateHIndexMe,
  CommonsViewModel.updateChallenges,
];

/**
 * After a job the screens must not go on showing rows that are gone or have another id. A list that
 * cannot be read keeps no other one from being shown.
 */
export async function showEverything(services: Services): Promise<void> {
  for (const show of lists) {
    try {
      await show(services);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
    }
  }
}
