import { createAction } from '@reduxjs/toolkit';
import type { CampaignState } from '#/models/campaign_state';
import type { ImageState } from '#/models/image_state';
import type { PlayState } from '#/models/play_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The campaign's page. The standings are part of the campaign. */
export type CurrentCampaignState = Readonly<{
  campaign: CampaignState | null;
  /** null until they have been read. */
  plays: readonly PlayState[] | null;
  images: readonly ImageState[];
}>;

export const CurrentCampaignState = {
  init: (): CurrentCampaignState => ({
    campaign: null,
    plays: null,
    images: [],
  }),
};

export const LoadCurrentCampaignAction = createAction<CampaignState>('LoadCurrentCampaignAction');
/** The campaign as changed, with all that the page shows of it. */
export const UpdateCurrentCampaignAction = createAction<CampaignState>(
  'UpdateCurrentCampaignAction',
);
export const LoadPlaysCurrentCampaignAction = createAction<readonly PlayState[]>(
  'LoadPlaysCurrentCampaignAction',
);
export const LoadImagesCurrentCampaignAction = createAction<readonly ImageState[]>(
  'LoadImagesCurrentCampaignAction',
);

export const currentCampaignStateReducer = sliceReducer(CurrentCampaignState.init, slice =>
  slice
    .on(LoadCurrentCampaignAction, (_, campaign) => ({ ...CurrentCampaignState.init(), campaign }))
    .set(UpdateCurrentCampaignAction, 'campaign')
    .set(LoadPlaysCurrentCampaignAction, 'plays')
    .set(LoadImagesCurrentCampaignAction, 'images'),
);
