import type { CampaignState } from '#/models/campaign_state';
import type { ImageState } from '#/models/image_state';
import type { PlayState } from '#/models/play_state';
import { defineSlice } from '#/store/define_slice';

/** The campaign's page. The standings are part of the campaign. */
type CurrentCampaignState = Readonly<{
  campaign: CampaignState | null;
  /** null until they have been read. */
  plays: readonly PlayState[] | null;
  images: readonly ImageState[];
}>;

const CurrentCampaignState = {
  init: (): CurrentCampaignState => ({
    campaign: null,
    plays: null,
    images: [],
  }),
};

const slice = defineSlice(CurrentCampaignState.init);

export const LoadCurrentCampaignAction = slice.on(
  'LoadCurrentCampaignAction',
  (_, campaign: CampaignState) => ({ ...CurrentCampaignState.init(), campaign }),
);
/** The campaign as changed; what else the page shows stays. */
export const UpdateCurrentCampaignAction = slice.set('UpdateCurrentCampaignAction', 'campaign');
export const LoadPlaysCurrentCampaignAction = slice.set('LoadPlaysCurrentCampaignAction', 'plays');
export const LoadImagesCurrentCampaignAction = slice.set(
  'LoadImagesCurrentCampaignAction',
  'images',
);

export const currentCampaignStateReducer = slice.reducer;
