import type { App } from '#/app/app';
import { ClearNewCampaignAction } from '#/store/new_campaign';
import { CampaignsContainer } from '#/ui/campaigns/campaigns_container';
import type { Section } from '#/ui/main/sections';

function addCampaign({ store, navigator }: App): void {
  store.dispatch(ClearNewCampaignAction());
  void navigator.push('/new-campaign');
}

export const CampaignsSection: Section = {
  View: CampaignsContainer,
  add: { label: 'new_campaign', run: addCampaign },
};
