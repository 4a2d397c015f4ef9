/*
 * Holds the list of campaigns, which is null at first, and offers one action that replaces the
 * list as a whole.
 */
import type { CampaignState } from '#/models/campaign_state';
import { defineSlice } from '#/store/define_slice';

type CampaignsState = Readonly<{
  campaigns: readonly CampaignState[] | null;
}>;

const CampaignsState = {
  init: (): CampaignsState => ({ campaigns: null }),
};

const slice = defineSlice(CampaignsState.init);

export const LoadCampaignsAction = slice.set('LoadCampaignsAction', 'campaigns');

export const campaignsStateReducer = slice.reducer;
