import { updateCampaigns } from '#/lists/campaigns';
import { updateChallenges } from '#/lists/challenges';
import { updateCustomFields } from '#/lists/custom_fields';
import { updateGames, updateListOfGamesDashboard } from '#/lists/games';
import { updateLeagues } from '#/lists/leagues';
import { updateLents } from '#/lists/lents';
import { updateLocations } from '#/lists/locations';
import {
  updateActiveMettingInDashboardFromMettings,
  updateMettings,
  updatePlaysInActiveDashboardMetting,
} from '#/lists/mettings';
import { updateHIndexMe, updatePlayers } from '#/lists/players';
import { updateAllPlays } from '#/lists/plays';
import { updateAllTags } from '#/lists/tags';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** Every list that is loaded once and may show what a job has changed. */
const lists: readonly ((services: Services) => unknown)[] = [
  updateGames,
  updateAllPlays,
  updatePlayers,
  updateLocations,
  updateListOfGamesDashboard,
  updateAllTags,
  updateLents,
  updateCustomFields,
  updateMettings,
  updateActiveMettingInDashboardFromMettings,
  updatePlaysInActiveDashboardMetting,
  updateLeagues,
  updateCampaigns,
  updateHIndexMe,
  updateChallenges,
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
