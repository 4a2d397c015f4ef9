/*
 * Selects the campaigns from the store and names updateCampaigns as their read.
 */
import { updateCampaigns } from '#/lists/campaigns';
import type { AppState } from '#/store/app_state';

export const CampaignsContainerViewModel = {
  select: ({ campaigns }: AppState) => campaigns,

  reads: [updateCampaigns],

  operations: () => ({}),
};
