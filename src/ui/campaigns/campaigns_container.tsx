import { useCallback, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { CampaignState } from '#/models/campaign_state';
import { ResIcons } from '#/res/res_icons';
import { CampaignItem } from '#/ui/campaigns/campaign_item';
import css from '#/ui/campaigns/campaigns_container.module.css';
import { openCampaign } from '#/ui/campaigns/open_campaign';
import { CampaignsContainerViewModel } from '#/ui/campaigns/viewmodels/campaigns_container_view_model';
import { Button } from '#/ui/widgets/elements/buttons';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { TabBar } from '#/ui/widgets/frames/tab_bar';
import { LongList } from '#/ui/widgets/lists/long_list';
import { useColumns } from '#/ui/widgets/lists/use_columns';

type CampaignsTab = 'actives' | 'completed';

/** The campaigns that go on, and those whose story has been told. */
export function CampaignsContainer() {
  const app = useApp();
  const { texts } = app;
  const { campaigns } = useViewModel(CampaignsContainerViewModel);
  const [selected, setSelected] = useState<CampaignsTab>('actives');
  const columns = useColumns();
  const draw = useCallback(
    (campaign: CampaignState) => (
      <CampaignItem campaign={campaign} onTap={() => openCampaign(app, campaign)} />
    ),
    [app],
  );
  if (campaigns === null) return <Loading />;
  if (campaigns.length === 0) {
    return (
      <Message message={texts.text('empty_campaigns_message')} picture={ResIcons.campaign}>
        <Button variant="contained" onClick={() => app.navigator.push('/new-campaign')}>
          {texts.text('new_campaign')}
        </Button>
      </Message>
    );
  }
  const shown = campaigns.filter(({ completed }) => completed === (selected === 'completed'));
  return (
    <ScrollBox arrangement={selected}>
      <TabBar
        tabs={[
          ['actives', texts.text('actives')],
          ['completed', texts.text('completed')],
        ]}
        selected={selected}
        onSelected={setSelected}
      >
        {shown.length === 0 ? (
          <Message message={texts.text('empty_message')} picture={null} />
        ) : (
          <div className={css.campaigns}>
            <LongList
              items={shown}
              columns={columns}
              gap={16}
              rowHeight={250}
              rowKey={({ id }) => id}
            >
              {draw}
            </LongList>
          </div>
        )}
      </TabBar>
    </ScrollBox>
  );
}
