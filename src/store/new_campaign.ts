/*
 * Holds the form of a campaign that is not saved yet, from its empty start to the record made of
 * it. Single-field actions fill it in, and `ClearNewCampaignAction` starts it afresh.
 * `toRepository` hands the form on with a null id and `completed` false, but only once a game has
 * been chosen.
 */
import { now } from '#/extensions/date_time';
import { CampaignState } from '#/models/campaign_state';
import type { StoredGame } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';
import type { CampaignRepository } from '#/models/repository/campaign_repository';
import { defineSlice } from '#/store/define_slice';

/** The form of a new campaign. */
export type CampaignNewState = Readonly<{
  name: string;
  createdDate: string;
  game: StoredGame | null;
  players: readonly PlayerState[];
  isAddingPlay: boolean;
}>;

export const CampaignNewState = {
  // `now()` runs on each call, so every reset takes the date of that moment. A constant object
  // would keep the date at which the module was loaded.
  init: (): CampaignNewState => ({
    name: '',
    createdDate: now(),
    game: null,
    players: [],
    isAddingPlay: false,
  }),

  /** null without a game. */
  toRepository: ({ game, ...form }: CampaignNewState): CampaignRepository | null =>
    game && CampaignState.toRepository({ ...form, game, id: null, completed: false }),
};

const slice = defineSlice(CampaignNewState.init);

export const ClearNewCampaignAction = slice.on('ClearNewCampaignAction', CampaignNewState.init);
export const NameNewCampaignAction = slice.set('NameNewCampaignAction', 'name');
export const GameNewCampaignAction = slice.set('GameNewCampaignAction', 'game');
export const PlayersNewCampaignAction = slice.set('PlayersNewCampaignAction', 'players');
export const AddingNewCampaignAction = slice.set('AddingNewCampaignAction', 'isAddingPlay');

export const campaignNewStateReducer = slice.reducer;
