/*
 * Backs the page of one campaign with a read, a selection and a set of writes. The read takes only
 * the id of the current campaign from the store, fetches the campaign, its plays and their images
 * anew, and puts all three back into the store, from where the selection passes them to the page.
 * So a current campaign has to be in the store before the read can do anything. The operations
 * work on the campaign handed to them instead, and the service calls among them return their
 * promise without dispatching here.
 */
import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { oneAtATime } from '#/async/one_at_a_time';
import { updateCampaigns } from '#/lists/campaigns';
import { updateMe } from '#/lists/players';
import { reading } from '#/lists/reading';
import type { CampaignState, PlayersCampaignState } from '#/models/campaign_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { createPlayInCampaign } from '#/modules/new_plays';
import { PlaysModule } from '#/modules/plays_module';
import type { AppState } from '#/store/app_state';
import {
  LoadImagesCurrentCampaignAction,
  LoadPlaysCurrentCampaignAction,
  UpdateCurrentCampaignAction,
} from '#/store/current_campaign';
import { playTables, readPhotos } from '#/ui/widgets/competition/viewmodels/read_plays';

/** The campaign as it is now, and its plays. */
const readCampaign = reading(
  ['Campaign', 'PlayersCampaign', ...playTables],
  async (app: App, show) => {
    const { store } = app;
    const { campaign: shown } = store.getState().currentCampaign;
    // Without a current campaign there is no id to look for, so the read ends and leaves the store
    // alone.
    if (!shown) return;
    const campaign = (await updateCampaigns(app)).find(({ id }) => id === shown.id);
    // A campaign that is missing from the fresh list has no plays worth reading, so the page is
    // handed to closeGone and nothing is shown.
    if (!campaign) return closeGone(app, '/campaign', shown.id);
    const plays = await PlaysModule.getPlaysByCampaign(app, campaign.id);
    const images = await readPhotos(app, plays);
    // Shown in one call after every wait, so that campaign, images and plays come from the same
    // read; if one of the reads fails, none of them is replaced.
    show(
      UpdateCurrentCampaignAction(campaign),
      LoadImagesCurrentCampaignAction(images),
      LoadPlaysCurrentCampaignAction(plays),
    );
  },
);

/** How a player has done so far. */
export type CampaignResult = Pick<PlayersCampaignState, 'score' | 'winner'>;

/** The page of one campaign. */
export const CampaignShowContainerViewModel = {
  select: ({ currentCampaign, me, preferences }: AppState) => ({
    ...currentCampaign,
    me,
    test: preferences.test,
  }),

  reads: [updateMe, readCampaign],

  operations(app: App) {
    const { campaignsService, mettingsService } = app.repository;
    return {
      /** With everybody who takes part. */
      createPlay: oneAtATime((campaign: CampaignState) =>
        createPlayInCampaign(app, campaign.game, campaign),
      ),

      /** The plays of its game that belong to no campaign. */
      async getOtherPlays({ game }: CampaignState): Promise<readonly PlayState[]> {
        const plays = await PlaysModule.getPlaysByGame(app, game.id);
        // Plays of another campaign are left out too, so choosing from this list does not take a
        // play away from elsewhere.
        return plays.filter(({ campaignId }) => campaignId === null);
      },
      addPlays: ({ id }: CampaignState, plays: readonly PlayState[]) =>
        mettingsService.updatePlaysCampaignId(
          plays.map(play => play.id),
          id,
        ),

      /** Players who stay keep their score. */
      setPlayers: ({ id }: CampaignState, players: readonly PlayerState[]) =>
        campaignsService.replacePlayersOfCampaign(
          id,
          players.map(player => player.id),
        ),
      // The winner is split off because the row holds a number: { score: 12, winner: true }
      // becomes { id, score: 12, winner: 1 }. Testing against undefined lets false through as 0,
      // while a change of the score alone sends no winner at all.
      saveResult: ({ id }: PlayersCampaignState, { winner, ...changes }: Partial<CampaignResult>) =>
        campaignsService.updatePlayerCampaign({
          id,
          ...changes,
          ...(winner !== undefined && { winner: Number(winner) }),
        }),

      rename: ({ id }: CampaignState, name: string) =>
        campaignsService.updateCampaign({ id, name }),
      // The new value is the opposite of the one in the campaign passed in, so false writes 1 and
      // true writes 0.
      toggleCompleted: ({ id, completed }: CampaignState) =>
        campaignsService.updateCampaign({ id, completed: Number(!completed) }),
      /** Its plays stay. */
      deleteCampaign: ({ id }: CampaignState) => campaignsService.deleteCampaignById(id),
    };
  },
};

export type CampaignShowModel = ReturnType<typeof CampaignShowContainerViewModel.select> &
  ReturnType<typeof CampaignShowContainerViewModel.operations>;
