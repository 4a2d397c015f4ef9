import {
  flag,
  integer,
  optional,
  type RowOf,
  tableRecord,
  text,
  withDefault,
} from '#/models/repository/record';

const plays = tableRecord('Plays', {
  id: optional(integer),
  playDate: text,
  gameId: integer,
  locationId: optional(integer),
  notes: optional(text),
  online: flag,
  bggPlayId: optional(integer),
  /** Minutes. */
  length: optional(integer),
  incomplete: optional(integer),
  mettingId: optional(integer),
  leagueId: optional(integer),
  /** BGG ids joined by ",". */
  expansionBggIds: optional(text),
  /** How many plays the row stands for. */
  quantity: withDefault(integer, 1),
  /** Joined by ",". */
  tags: optional(text),
  noInStats: optional(integer),
  campaignId: optional(integer),
});

/** One logged play. */
export type PlaysRepository = RowOf<typeof plays>;

export const PlaysRepository = {
  ...plays,

  /** The text that the user sees of a play that BGG does not have. */
  toString: (play: PlaysRepository): string =>
    `PlaysRepository{
      id: ${play.id}, 
      playDate: ${play.playDate}, 
      gameId: ${play.gameId}, 
      locationId: ${play.locationId}, 
      notes: ${play.notes},
      online: ${play.online}
      bggPlayId: ${play.bggPlayId}
      length: ${play.length}
      incomplete: ${play.incomplete}
      mettingId: ${play.mettingId}
      leagueId: ${play.leagueId}
      expansionBggIds: ${play.expansionBggIds}
      quantity: ${play.quantity}
      tags: ${play.tags}
      noInStats: ${play.noInStats}
      campaignId: ${play.campaignId}
    }`,
};
