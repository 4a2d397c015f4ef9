import type {
  ChallengeRegion,
  ChallengeType,
  TemplateFriendsChallenge,
  TemplateLocalChallenge,
} from '#/models/enumerations';

export type ChallengeState = Readonly<{
  id: number | null;
  name: string;
  region: ChallengeRegion;
  challengeType: ChallengeType;
  periodStart: string | null;
  periodEnd: string | null;
  gamesChallengeCount: number | null;
  playsChallengeCount: number | null;
  reachHIndex: number | null;
  reachScore: number | null;
  /** Ids of stored games for a local challenge, BGG ids for the others. */
  gamesFilter: readonly number[];
  /** The numbers of players that count. */
  playersCount: readonly number[];
  playersLocalIds: readonly number[];
  locationsLocalIds: readonly number[];
  /** The weekdays that count, Monday first. */
  recordPlaysDays: readonly boolean[];
  templateLocalChallenge: TemplateLocalChallenge | null;
  templateFriendsChallenge: TemplateFriendsChallenge | null;
  /** 0 to 100. */
  percentage: number;
  /** Whether every chosen day so far has a play; null until computed. */
  allDaysPlaying: boolean | null;
}>;
