import { CampaignsContainer } from '#/ui/campaigns/campaigns_container';
import type { Section } from '#/ui/main/sections';

export const CampaignsSection: Section = {
  View: CampaignsContainer,
  add: { label: 'new_campaign', run: ({ navigator }) => void navigator.push('/new-campaign') },
};
