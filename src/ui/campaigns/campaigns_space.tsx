import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { ResIcons } from '#/res/res_icons';
import { openCampaign } from '#/ui/campaigns/open_campaign';
import { CampaignsContainerViewModel } from '#/ui/campaigns/viewmodels/campaigns_container_view_model';
import { openSection } from '#/ui/main/open_section';
import { CompetitionCard, CompetitionSpace } from '#/ui/widgets/competition/competition_space';
import { getHeaderColor } from '#/ui/widgets/games/game_header';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';

/** The campaigns that go on, with who takes part. */
export function CampaignsSpace() {
  const app = useApp();
  const theme = useTheme();
  const { campaigns } = useViewModel(CampaignsContainerViewModel);
  const underWay = campaigns?.filter(({ completed }) => !completed);
  return (
    <CompetitionSpace
      title="campaigns"
      icon={ResIcons.campaign}
      emptyMessage="no_active_campaigns"
      onShowAll={() => openSection(app, 'CAMPAIGNS')}
    >
      {underWay?.map(campaign => (
        <CompetitionCard
          key={campaign.id}
          name={campaign.name}
          color={getHeaderColor(campaign.game, theme)}
          picture={<BoardGameImage game={campaign.game} size={80} radius={0} />}
          onTap={() => openCampaign(app, campaign)}
        >
          {campaign.players.length > 0 && (
            <GroupPlayersAvatar
              players={campaign.players.map(({ player }) => player)}
              size={24}
              style="LINE"
              maxCount={4}
              overlap={1.05}
            />
          )}
        </CompetitionCard>
      ))}
    </CompetitionSpace>
  );
}
