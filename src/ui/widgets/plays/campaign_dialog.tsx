import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { CampaignState } from '#/models/campaign_state';
import { ResIcons } from '#/res/res_icons';
import { ItemDialog } from '#/ui/widgets/dialog/item_dialog';

type Props = {
  close: Close<CampaignState>;
  campaigns: readonly CampaignState[];
};

/** Chooses one of the given campaigns, which is its result; null when the user cancels. */
export function CampaignDialog({ close, campaigns }: Props) {
  const texts = useTexts();
  return (
    <ItemDialog
      icon={ResIcons.campaign}
      title={texts.text('campaigns')}
      items={campaigns}
      subtitle={campaign => CampaignState.getSubtitle(texts, campaign)}
      emptyMessage={texts.text('no_campaigns_for_play_msg')}
      onSelected={close}
    />
  );
}
