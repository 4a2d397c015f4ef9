/*
 * Describes the rows of the Campaign table; name, game and `completed` are required, the creation
 * date is not.
 */
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

export type CampaignRepository = RowOf<typeof CampaignRepository>;

export const CampaignRepository = tableRecord('Campaign', {
  id: optional(integer),
  name: text,
  gameId: integer,
  completed: integer,
  createdDate: optional(text),
});
