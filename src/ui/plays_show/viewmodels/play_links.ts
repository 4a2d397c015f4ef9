/*
 * Stores or removes the game night, league and campaign of a play, each as one edit in the
 * editor's queue. None of these edits has a `show`, so the page does not change before the log
 * does.
 */
import type { CampaignState } from '#/models/campaign_state';
import type { LeagueState } from '#/models/league_state';
import type { MettingState } from '#/models/metting_state';
import type { Edit, PlayEditor } from '#/ui/widgets/plays/viewmodels/play_editor';

/** Links of the play to a game night, league or campaign. BGG knows none of them. */
export function playLinks(editor: PlayEditor) {
  const change = (store: Edit['store']) => editor.edit({ store });

  return {
    onChangeMetting: (metting: MettingState) =>
      change(async ({ mettingsService }, { id, game }) => {
        // Two writes belong together here: the play gets its night, and the night gets the game of
        // the play. The game comes from the log, like the id.
        await mettingsService.updatePlayMettingId(id, metting.id);
        await mettingsService.updateMettingGame(metting.id, game.id);
      }),
    onRemoveMetting: () =>
      change(({ mettingsService }, { id }) => mettingsService.removeMettingInPlayId(id)),

    onChangeLeague: (league: LeagueState) =>
      change(({ mettingsService }, { id }) => mettingsService.updatePlayLeagueId(id, league.id)),
    onRemoveLeague: () =>
      change(({ mettingsService }, { id }) => mettingsService.removeLeagueInPlayId(id)),

    onChangeCampaign: (campaign: CampaignState) =>
      change(({ mettingsService }, { id }) =>
        mettingsService.updatePlayCampaignId(id, campaign.id),
      ),
    onRemoveCampaign: () =>
      change(({ mettingsService }, { id }) => mettingsService.removeCampaignInPlayId(id)),
  };
}
