import type { App } from '#/app/app';
import { updateCampaigns } from '#/lists/campaigns';
import { updateLeagues } from '#/lists/leagues';
import { updateMettingsAndActive } from '#/lists/mettings';
import type { CampaignState } from '#/models/campaign_state';
import type { LeagueState } from '#/models/league_state';
import type { MettingState } from '#/models/metting_state';
import type { Edit, PlayEditor } from '#/ui/plays_show/viewmodels/play_editor';
import { loadLinks } from '#/ui/plays_show/viewmodels/play_page_load';

/** What the play counts for: a game night, a league or a campaign. BGG knows none of them. */
export function playLinks(app: App, editor: PlayEditor) {
  const change = async (update: (app: App) => Promise<unknown>, store: Edit['store']) => {
    await editor.edit({ store });
    await update(app);
    loadLinks(app);
  };

  return {
    onChangeMetting: (metting: MettingState) =>
      change(updateMettingsAndActive, async ({ mettingsService }, { id, game }) => {
        await mettingsService.updatePlayMettingId(id, metting.id);
        await mettingsService.updateMettingGame(metting.id, game.id);
      }),
    onRemoveMetting: () =>
      change(updateMettingsAndActive, ({ mettingsService }, { id }) =>
        mettingsService.removeMettingInPlayId(id),
      ),

    onChangeLeague: (league: LeagueState) =>
      change(updateLeagues, ({ mettingsService }, { id }) =>
        mettingsService.updatePlayLeagueId(id, league.id),
      ),
    onRemoveLeague: () =>
      change(updateLeagues, ({ mettingsService }, { id }) =>
        mettingsService.removeLeagueInPlayId(id),
      ),

    onChangeCampaign: (campaign: CampaignState) =>
      change(updateCampaigns, ({ mettingsService }, { id }) =>
        mettingsService.updatePlayCampaignId(id, campaign.id),
      ),
    onRemoveCampaign: () =>
      change(updateCampaigns, ({ mettingsService }, { id }) =>
        mettingsService.removeCampaignInPlayId(id),
      ),
  };
}
