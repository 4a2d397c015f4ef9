import { getHumanDateStringLang, getStringDB } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { GameState } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';
import { recordText } from '#/models/record_text';
import type { CampaignRepository } from '#/models/repository/campaign_repository';
import type { PlayersCampaignRepository } from '#/models/repository/players_campaign_repository';
import { readDate } from '#/models/stored_values';

/** One game played over several plays. */
export type CampaignState = Readonly<{
  id: number | null;
  name: string;
  game: GameState;
  completed: boolean;
  createdDate: string | null;
  players: readonly PlayersCampaignState[];
}>;

/** One player's result in a campaign. */
export type PlayersCampaignState = Readonly<{
  id: number | null;
  player: PlayerState;
  score: number | null;
  winner: boolean;
}>;

export const CampaignState = {
  fromRepository: (
    row: CampaignRepository,
    game: GameState,
    players: readonly PlayersCampaignState[],
  ): CampaignState => ({
    id: row.id,
    name: row.name,
    game,
    completed: row.completed === 1,
    createdDate: readDate(row.createdDate),
    players,
  }),

  toRepository(campaign: CampaignState): CampaignRepository {
    if (campaign.game.id === null) throw new Error('The game of a campaign must be stored first');
    return {
      id: campaign.id,
      name: campaign.name,
      gameId: campaign.game.id,
      completed: Number(campaign.completed),
      createdDate: campaign.createdDate && getStringDB(campaign.createdDate),
    };
  },

  getSubtitle: (texts: BoardGamesLocalizations, { createdDate }: CampaignState): string =>
    createdDate === null ? '' : getHumanDateStringLang(texts, createdDate),

  toString: ({ id, name }: CampaignState): string => recordText({ id, name }),
};

export const PlayersCampaignState = {
  fromRepository: (row: PlayersCampaignRepository, player: PlayerState): PlayersCampaignState => ({
    id: row.id,
    player,
    score: row.score,
    winner: row.winner === 1,
  }),

  toRepository: (result: PlayersCampaignState, campaignId: number): PlayersCampaignRepository => ({
    id: result.id,
    campaignId,
    playerId: result.player.id,
    score: result.score,
    winner: Number(result.winner),
  }),
};
