import type { App } from '#/app/app';
import { oneAtATime } from '#/extensions/one_at_a_time';
import type { StoredGame } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';
import {
  AddingNewCampaignAction,
  CampaignNewState,
  GameNewCampaignAction,
  NameNewCampaignAction,
  PlayersNewCampaignAction,
} from '#/store/new_campaign';
import { addMe } from '#/ui/widgets/competition/viewmodels/new_competition';

/** The form of a new campaign. */
export const CampaignsNewContainerViewModel = {
  select: ({ newCampaign }: AppState) => ({
    ...newCampaign,
    canSave:
      newCampaign.name.trim() !== '' && newCampaign.players.length > 0 && newCampaign.game !== null,
  }),

  operations(app: App) {
    const { store, repository } = app;
    const form = () => store.getState().newCampaign;
    const onName = (name: string) => void store.dispatch(NameNewCampaignAction(name));
    const onPlayers = (players: readonly PlayerState[]) =>
      void store.dispatch(PlayersNewCampaignAction(players));
    return {
      onInit: () => addMe(app, () => form().players, onPlayers),
      onName,
      onPlayers,

      /** Most campaigns are called like their game. */
      onGame(game: StoredGame): void {
        store.dispatch(GameNewCampaignAction(game));
        onName(game.name);
      },

      /** null without a game. */
      save: oneAtATime(async (): Promise<number | null> => {
        const row = CampaignNewState.toRepository(form());
        if (!row) return null;
        store.dispatch(AddingNewCampaignAction(true));
        try {
          return await repository.transaction(async ({ campaignsService }) => {
            const id = await campaignsService.addCampaign(row);
            const playerIds = form().players.map(player => player.id);
            await campaignsService.replacePlayersOfCampaign(id, playerIds);
            return id;
          });
        } finally {
          store.dispatch(AddingNewCampaignAction(false));
        }
      }),
    };
  },
};
