import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

const challenges = tableRecord('Challenge', {
  id: optional(integer),
  name: text,
  /** "public", "friends" or "local". */
  region: text,
  /** The code of the type. */
  challengeType: text,
  /** The BGG user name of the account, "" without one. */
  createdBy: text,
  createdDate: text,
  periodStart: text,
  periodEnd: text,
  gamesChallengeCount: optional(integer),
  playsChallengeCount: optional(integer),
  /** Ids joined by ",": our own for a local challenge, else those of BGG. */
  gamesFilter: optional(text),
  excludeGames: optional(integer),
  playersCount: optional(text),
  playersLocalIds: optional(text),
  playersBggUsernames: optional(text),
  locationsLocalIds: optional(text),
  hardcoreChallenge: optional(integer),
  autoFill: optional(integer),
  autoFillNewToMe: optional(integer),
  limitUserPublic: optional(integer),
  severId: optional(text),
  finished: optional(integer),
  reachHIndex: optional(integer),
  reachScore: optional(integer),
  /** Seven flags joined by ",", Monday first. */
  recordPlaysDays: optional(text),
  templateLocalChallenge: optional(text),
  templateFriendsChallenge: optional(text),
});

export type ChallengeRepository = RowOf<typeof challenges>;

export const ChallengeRepository = {
  ...challenges,

  /** The days of the week on which plays count: always seven, Monday first. */
  getRecordPlaysDaysBools(challenge: ChallengeRepository): boolean[] {
    const days = challenge.recordPlaysDays?.split(',') ?? [];
    return Array.from({ length: 7 }, (_, day) => Number(days[day]) === 1);
  },
};
