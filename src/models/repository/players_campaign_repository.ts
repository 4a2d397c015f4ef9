/*
 * Ties a player to a campaign by two required ids; `winner` is no flag here, so a missing one
 * stays null.
 */
import { integer, optional, type RowOf, tableRecord } from '#/models/repository/record';

/** A player's standing in a campaign. */
export type PlayersCampaignRepository = RowOf<typeof PlayersCampaignRepository>;

export const PlayersCampaignRepository = tableRecord('PlayersCampaign', {
  id: optional(integer),
  campaignId: integer,
  playerId: integer,
  score: optional(integer),
  winner: optional(integer),
});
