import type { CampaignState } from '#/models/campaign_state';
import { defineSlice } from '#/store/define_slice';

type CampaignsState = Readonly<{
  campaigns: readonly CampaignState[];
  loading: boolean;
}>;

const CampaignsState = {
  init: (): CampaignsState => ({ campaigns: [], loading: true }),
};

const slice = defineSlice(CampaignsState.init);

export const LoadCampaignsAction = slice.set('LoadCampaignsAction', 'campaigns');
export const LoadingCampaignsAction = slice.set('LoadingCampaignsAction', 'loading');

export const campaignsStateReducer = slice.reducer;
