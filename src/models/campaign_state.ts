/*
 * Converts campaigns and their players' results between database rows and the state the app works
 * with, and makes the texts for showing and sharing them. A row holds only the game's id, so the
 * caller loads the game and the players first and passes them to `fromRepository`. Flags are
 * numbers in the database and booleans here.
 */
import { getHumanDateStringLang, getStringDB } from '#/extensions/date_time';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { StoredGame } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';
import { recordText } from '#/models/record_text';
import type { CampaignRepository } from '#/models/repository/campaign_repository';
import type { PlayersCampaignRepository } from '#/models/repository/players_campaign_repository';
import type { Draft, Stored } from '#/models/repository/record';
import { readDate } from '#/models/stored_values';
import type { Positioned } from '#/statistics/positions';

/** One game played over several plays. */
export type CampaignState = Readonly<{
  id: number;
  name: string;
  game: StoredGame;
  completed: boolean;
  createdDate: string | null;
  players: readonly PlayersCampaignState[];
}>;

/** One player's result in a campaign. */
export type PlayersCampaignState = Readonly<{
  /**
   * The id of this result's own row; the player's id is `player.id`.
   */
  id: number;
  player: PlayerState;
  score: number | null;
  winner: boolean;
}>;

export const CampaignState = {
  // Only a stored 1 counts as completed; any other value reads as false.
  fromRepository: (
    row: Stored<CampaignRepository>,
    game: StoredGame,
    players: readonly PlayersCampaignState[],
  ): CampaignState => ({
    id: row.id,
    name: row.name,
    game,
    completed: row.completed === 1,
    createdDate: readDate(row.createdDate),
    players,
  }),

  /** Its players have a table of their own. */
  toRepository: (campaign: Omit<Draft<CampaignState>, 'players'>): CampaignRepository => ({
    id: campaign.id,
    name: campaign.name,
    gameId: campaign.game.id,
    completed: Number(campaign.completed),
    createdDate: campaign.createdDate && getStringDB(campaign.createdDate),
  }),

  // Empty for a campaign without a date, so a caller need not check for null.
  getSubtitle: (texts: BoardGamesLocalizations, { createdDate }: CampaignState): string =>
    createdDate === null ? '' : getHumanDateStringLang(texts, createdDate),

  // The text is told from the owner's side: the winning message and the score for a first place,
  // otherwise the message for having played, without a score.
  getShareText(
    texts: BoardGamesLocalizations,
    campaign: CampaignState,
    positions: readonly Positioned<PlayersCampaignState>[],
    owner: PlayerState | null,
  ): string {
    // Without an owner the id compared is undefined, which matches no player, so the text falls
    // back to the one for having played.
    const result = positions.find(({ player }) => player.player.id === owner?.id);
    // The place in `positions` decides, not the stored `winner` flag, so the caller must pass
    // positions worked out for this campaign.
    const won = result?.position === 1;
    const message = won ? 'share_campaign_won_msg' : 'share_campaign_played_msg';
    return shareText(
      texts,
      texts.replaceText(message, '%%NAME%%', campaign.name),
      won ? result.player.score : null,
    );
  },

  // Just the id and name; the game and the players are left out to keep the text short.
  toString: ({ id, name }: CampaignState): string => recordText({ id, name }),
};

/**
 * The caller looks up the player that the row refers to; as with `completed`, only 1 means true.
 */
export const PlayersCampaignState = {
  fromRepository: (
    row: Stored<PlayersCampaignRepository>,
    player: PlayerState,
  ): PlayersCampaignState => ({
    id: row.id,
    player,
    score: row.score,
    winner: row.winner === 1,
  }),
};
