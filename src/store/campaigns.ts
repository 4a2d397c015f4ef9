import { createAction } from '@reduxjs/toolkit';
import type { CampaignState } from '#/models/campaign_state';
import { sliceReducer } from '#/store/slice_reducer';

export type CampaignsState = Readonly<{
  campaigns: readonly CampaignState[];
  loading: boolean;
}>;

export const CampaignsState = {
  init: (): CampaignsState => ({ campaigns: [], loading: true }),
};

export const LoadCampaignsAction = createAction<readonly CampaignState[]>('LoadCampaignsAction');
export const LoadingCampaignsAction = createAction<boolean>('LoadingCampaignsAction');

export const campaignsStateReducer = sliceReducer(CampaignsState.init, slice =>
  slice.set(LoadCampaignsAction, 'campaigns').set(LoadingCampaignsAction, 'loading'),
);
