import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { CampaignState } from '#/models/campaign_state';
import { ResIcons } from '#/res/res_icons';
import { ItemDialog } from '#/ui/widgets/dialog/item_dialog';

/** Chooses one of the given campaigns, which is its result; null when the user cancels. */
export function CampaignDialog({ campaigns }: { campaigns: readonly CampaignState[] }) {
  const texts = useTexts();
  return (
    <ItemDialog
      icon={ResIcons.campaign}
      label={texts.text('campaigns')}
      items={campaigns}
      subtitle={campaign => CampaignState.getSubtitle(texts, campaign)}
      emptyMessage={texts.text('no_campaigns_for_play_msg')}
      onSelected={useClose<CampaignState>()}
    />
  );
}
