/*
 * Keeps the form of a new campaign in the store and turns it into database rows. Each field
 * handler dispatches an action, the selection adds which required fields are still missing, and
 * saving reads the form from the store again instead of taking it as an argument. The result of
 * saving is the new id, or null if the form gives no row.
 */
import { bindActionCreators } from 'redux';
import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import type { StoredGame } from '#/models/game_state';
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
    missing: {
      name_challenge: newCampaign.name.trim() === '',
      game: newCampaign.game === null,
      players: newCampaign.players.length === 0,
    },
  }),

  operations(app: App) {
    const { store, repository } = app;
    const form = () => store.getState().newCampaign;
    const fields = bindActionCreators(
      { onName: NameNewCampaignAction, onPlayers: PlayersNewCampaignAction },
      store.dispatch,
    );
    return {
      ...fields,
      // The players are passed as a function, so addMe can look at the list as it is at that
      // moment.
      onInit: () => addMe(app, () => form().players, fields.onPlayers),

      /** Most campaigns are called like their game. */
      onGame(game: StoredGame): void {
        // Both are read before the dispatch below, which replaces the game that the name has to be
        // compared with.
        const { name, game: before } = form();
        // With "Chess" chosen and the name still "Chess", picking "Go" renames the campaign to
        // "Go"; a name such as "Friday evenings" stays. A name typed before any game was chosen
        // counts as the user's own.
        const isOwnName = name.trim() !== '' && name !== before?.name;
        store.dispatch(GameNewCampaignAction(game));
        if (!isOwnName) fields.onName(game.name);
      },

      /** null without a game. */
      save: oneAtATime(
        async (): Promise<number | null> => {
          const row = CampaignNewState.toRepository(form());
          if (!row) return null;
          // The players need the id of the inserted campaign, so the campaign goes first; the
          // transaction ties both writes together.
          return repository.transaction(async ({ campaignsService }) => {
            const id = await campaignsService.addCampaign(row);
            const playerIds = form().players.map(player => player.id);
            await campaignsService.replacePlayersOfCampaign(id, playerIds);
            return id;
          });
        },
        isSaving => store.dispatch(AddingNewCampaignAction(isSaving)),
      ),
    };
  },
};
