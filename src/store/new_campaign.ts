import { createAction } from '@reduxjs/toolkit';
import { now } from '#/extensions/date_time';
import { CampaignState } from '#/models/campaign_state';
import type { StoredGame } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';
import type { CampaignRepository } from '#/models/repository/campaign_repository';
import { sliceReducer } from '#/store/slice_reducer';

/** The form of a new campaign. */
export type CampaignNewState = Readonly<{
  name: string;
  createdDate: string;
  game: StoredGame | null;
  players: readonly PlayerState[];
  isAddingPlay: boolean;
}>;

export const CampaignNewState = {
  init: (): CampaignNewState => ({
    name: '',
    createdDate: now(),
    game: null,
    players: [],
    isAddingPlay: false,
  }),

  /** The players are stored apart from the campaign. There is none without a game. */
  toRepository: ({ name, createdDate, game }: CampaignNewState): CampaignRepository | null =>
    game &&
    CampaignState.toRepository({
      id: null,
      name,
      createdDate,
      game,
      players: [],
      completed: false,
    }),
};

export const ClearNewCampaignAction = createAction('ClearNewCampaignAction');
export const NameNewCampaignAction = createAction<string>('NameNewCampaignAction');
export const GameNewCampaignAction = createAction<StoredGame>('GameNewCampaignAction');
export const PlayersNewCampaignAction = createAction<readonly PlayerState[]>(
  'PlayersNewCampaignAction',
);
export const AddingNewCampaignAction = createAction<boolean>('AddingNewCampaignAction');

export const campaignNewStateReducer = sliceReducer(CampaignNewState.init, slice =>
  slice
    .on(ClearNewCampaignAction, CampaignNewState.init)
    .set(NameNewCampaignAction, 'name')
    .set(GameNewCampaignAction, 'game')
    .set(PlayersNewCampaignAction, 'players')
    .set(AddingNewCampaignAction, 'isAddingPlay'),
);
