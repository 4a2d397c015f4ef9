import { addCampaign } from '#/ui/campaigns/add_campaign';
import { CampaignsContainer } from '#/ui/campaigns/campaigns_container';
import type { Section } from '#/ui/main/sections';

export const CampaignsSection: Section = {
  View: CampaignsContainer,
  add: { label: 'new_campaign', run: addCampaign },
};
