import type { App } from '#/app/app';
import type { CampaignState } from '#/models/campaign_state';

/** Opens the page of a campaign that is shown somewhere. */
export const openCampaign = ({ navigator }: App, campaign: CampaignState): void =>
  void navigator.push('/campaign', campaign);
