import type { App } from '#/app/app';
import { CommonsViewModel } from '#/commons/commons_view_model';
import type { CampaignState } from '#/models/campaign_state';
import type { LeagueState } from '#/models/league_state';
import type { MettingState } from '#/models/metting_state';
import {
  RemoveCampaignInCurrentPlayAction,
  RemoveLeagueInCurrentPlayAction,
  RemoveMettingInCurrentPlayAction,
} from '#/store/current_play';
import type { PlayEditor } from '#/ui/plays_show/viewmodels/play_editor';
import { loadLinks } from '#/ui/plays_show/viewmodels/play_page_load';

/** What the play counts for: a game night, a league or a campaign. BGG knows none of them. */
export function playLinks(app: App, editor: PlayEditor) {
  const { store } = app;

  const updateMettings = async () => {
    await CommonsViewModel.updateMettings(app);
    CommonsViewModel.updateActiveMettingInDashboardFromMettings(app);
    await CommonsViewModel.updatePlaysInActiveDashboardMetting(app);
  };

  return {
    async onChangeMetting({ id: mettingId }: MettingState): Promise<void> {
      if (mettingId === null) return;
      await editor.edit({
        isForBgg: false,
        async store({ mettingsService }, { id, game }) {
          await mettingsService.updatePlayMettingId(id, mettingId);
          if (game.id !== null) await mettingsService.updateMettingGame(mettingId, game.id);
        },
      });
      await updateMettings();
      loadLinks(app);
    },

    async onRemoveMetting(): Promise<void> {
      await editor.edit({
        isForBgg: false,
        store: ({ mettingsService }, { id }) => mettingsService.removeMettingInPlayId(id),
      });
      store.dispatch(RemoveMettingInCurrentPlayAction());
      await updateMettings();
    },

    async onChangeLeague({ id: leagueId }: LeagueState): Promise<void> {
      if (leagueId === null) return;
      await editor.edit({
        isForBgg: false,
        store: ({ mettingsService }, { id }) => mettingsService.updatePlayLeagueId(id, leagueId),
      });
      await CommonsViewModel.updateLeagues(app);
      loadLinks(app);
    },

    async onRemoveLeague(): Promise<void> {
      await editor.edit({
        isForBgg: false,
        store: ({ mettingsService }, { id }) => mettingsService.removeLeagueInPlayId(id),
      });
      store.dispatch(RemoveLeagueInCurrentPlayAction());
      await CommonsViewModel.updateLeagues(app);
    },

    async onChangeCampaign({ id: campaignId }: CampaignState): Promise<void> {
      if (campaignId === null) return;
      await editor.edit({
        isForBgg: false,
        store: ({ mettingsService }, { id }) =>
          mettingsService.updatePlayCampaignId(id, campaignId),
      });
      await CommonsViewModel.updateCampaigns(app);
      loadLinks(app);
    },

    async onRemoveCampaign(): Promise<void> {
      await editor.edit({
        isForBgg: false,
        store: ({ mettingsService }, { id }) => mettingsService.removeCampaignInPlayId(id),
      });
      store.dispatch(RemoveCampaignInCurrentPlayAction());
      await CommonsViewModel.updateCampaigns(app);
    },
  };
}
