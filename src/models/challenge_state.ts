import { name } from '#/extensions/challenge_type';
import {
  addDays,
  daysBetween,
  getDateStringDB,
  lastly,
  now,
  time000,
  weekday,
} from '#/extensions/date_time';
import { wholePart } from '#/extensions/double';
import { recordPlaysDaysIsWeekday, sum } from '#/extensions/list';
import { toChallengeRegion, toChallengeType, toTemplateLocalChallenge } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type {
  ChallengeRegion,
  ChallengeStatus,
  ChallengeType,
  TemplateFriendsChallenge,
  TemplateLocalChallenge,
} from '#/models/enumerations';
import type { InfoGame } from '#/models/info_game';
import { recordText } from '#/models/record_text';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import type { Stored } from '#/models/repository/record';
import { readDate, readIds, readTexts } from '#/models/stored_values';
import { green, orange, red } from '#/res/hues';
import { getHIndex, getHIndexProgress } from '#/statistics/info_game';

export type ChallengeState = Readonly<{
  id: number;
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
  playersBggUsernames: readonly string[];
  locationsLocalIds: readonly number[];
  limitUserPublic: number | null;
  /** The weekdays that count, Monday first. */
  recordPlaysDays: readonly boolean[];
  templateLocalChallenge: TemplateLocalChallenge | null;
  templateFriendsChallenge: TemplateFriendsChallenge | null;
  /** 0 to 100. */
  percentage: number;
  /** Whether every chosen day so far has a play; null until computed. */
  allDaysPlaying: boolean | null;
}>;

/** A day of the challenge, "yyyy-MM-dd", and whether its weekday is among the chosen ones. */
export type ChallengeDay = Readonly<{ day: string; isChosen: boolean }>;

type Goal = Pick<
  ChallengeState,
  'challengeType' | 'gamesChallengeCount' | 'playsChallengeCount' | 'reachHIndex' | 'reachScore'
>;

type PlayDate = Readonly<{ playDate: string }>;

/** Totals of a game's plays that challenges count. */
type Played = Pick<InfoGame, 'playsCount' | 'bestScore'>;

export const ChallengeState = {
  fromRepository: (row: Stored<ChallengeRepository>): ChallengeState => ({
    id: row.id,
    name: row.name,
    region: toChallengeRegion(row.region),
    challengeType: toChallengeType(row.challengeType),
    periodStart: readDate(row.periodStart),
    periodEnd: readDate(row.periodEnd),
    gamesChallengeCount: row.gamesChallengeCount,
    playsChallengeCount: row.playsChallengeCount,
    reachHIndex: row.reachHIndex,
    reachScore: row.reachScore,
    gamesFilter: readIds(row.gamesFilter),
    playersCount: readIds(row.playersCount),
    playersLocalIds: readIds(row.playersLocalIds),
    playersBggUsernames: readTexts(row.playersBggUsernames),
    locationsLocalIds: readIds(row.locationsLocalIds),
    limitUserPublic: row.limitUserPublic,
    recordPlaysDays: ChallengeRepository.getRecordPlaysDaysBools(row),
    templateLocalChallenge:
      row.templateLocalChallenge === null
        ? null
        : toTemplateLocalChallenge(row.templateLocalChallenge),
    templateFriendsChallenge: row.templateFriendsChallenge === null ? null : 'BEST_SCORE_TO',
    percentage: 0,
    allDaysPlaying: null,
  }),

  /** The first day whose plays count. */
  getFirstDay: ({ challengeType, periodStart }: ChallengeState): string =>
    challengeType === 'NEXT_H_INDEX' ? '' : getDateStringDB(periodStart ?? ''),

  hasStarted: ({ periodStart }: ChallengeState, current = now()): boolean =>
    periodStart !== null && periodStart <= lastly(current),

  getStatus(challenge: ChallengeState, current = now()): ChallengeStatus {
    const { challengeType, periodEnd, percentage, allDaysPlaying } = challenge;
    const isComplete = percentage >= 100;
    // Plays of the last day count, so the challenge runs until that day is over.
    if (periodEnd !== null && current > lastly(periodEnd) && !isComplete) return 'FAILED';
    if (challengeType === 'RECORD_PLAYS_DAYS' && !allDaysPlaying) return 'FAILED';
    if (periodEnd !== null && isComplete) return 'COMPLETED';
    return ChallengeState.hasStarted(challenge, current) ? 'RUNNING' : 'PENDING';
  },

  getColorStatus(challenge: ChallengeState, current = now()): string {
    const status = ChallengeState.getStatus(challenge, current);
    if (status === 'FAILED') return red[500];
    return status === 'COMPLETED' ? green[500] : orange[500];
  },

  /** How many days are left, or how many there are until the start. */
  getLabelDiffDays(
    texts: BoardGamesLocalizations,
    challenge: ChallengeState,
    current = now(),
  ): string {
    const started = ChallengeState.hasStarted(challenge, current);
    const until = started ? challenge.periodEnd : challenge.periodStart;
    return texts.replaceText(
      started ? 'challenge_left_diff_days' : 'challenge_start_diff_days',
      '%%DAYS%%',
      until === null ? 0 : daysBetween(time000(current), until),
    );
  },

  /** The days so far, without today unless `includeNow`, and whether a play is due on each. */
  getListOfDays(
    challenge: ChallengeState,
    { includeNow = false } = {},
    current = now(),
  ): ChallengeDay[] {
    const { periodStart, periodEnd } = challenge;
    const lastDay = includeNow ? current : addDays(current, -1);
    const end = periodEnd !== null && lastly(periodEnd) < lastDay ? periodEnd : lastDay;
    return periodStart === null ? [] : daysOf(challenge, periodStart, end);
  },

  /** How many plays count. `games` and `plays` are those that fit the challenge. */
  getCountPlays(
    challenge: ChallengeState,
    games: readonly Played[],
    plays: readonly PlayDate[],
  ): number {
    const { challengeType, gamesChallengeCount, playsChallengeCount } = challenge;
    if (challengeType === 'RECORD_PLAYS_DAYS') return getDaysPlayed(challenge, plays).length;
    const counts = games.map(({ playsCount }) => playsCount);
    if (challengeType !== 'GAMES_X_TIMES') return sum(counts);
    return sum(
      counts
        .sort((a, b) => b - a)
        .slice(0, gamesChallengeCount ?? counts.length)
        .map(count => Math.min(count, playsChallengeCount ?? 1)),
    );
  },

  getBestScore: (games: readonly Played[]): number =>
    games.reduce((best, { bestScore }) => Math.max(best, bestScore), 0),

  /** How many plays the challenge asks for. */
  getTotalPlays(challenge: ChallengeState): number {
    const { challengeType, gamesChallengeCount, playsChallengeCount } = challenge;
    const { periodStart, periodEnd } = challenge;
    switch (challengeType) {
      case 'GAMES_X_TIMES':
        return (gamesChallengeCount ?? 0) * (playsChallengeCount ?? 1);
      case 'RECORD_PLAYS':
        return playsChallengeCount ?? 0;
      case 'RECORD_PLAYS_DAYS':
        if (periodStart === null || periodEnd === null) return 0;
        return countChosenDays(challenge, periodStart, periodEnd);
      default:
        return 0;
    }
  },

  /** The challenge with its progress. `games` and `plays` are those of the owner that fit it. */
  savePercentage(
    challenge: ChallengeState,
    games: readonly Played[],
    plays: readonly PlayDate[],
    current = now(),
  ): ChallengeState {
    const percentage = (): number => {
      switch (challenge.challengeType) {
        case 'NEXT_H_INDEX':
          return hIndexPercentage(challenge.reachHIndex, games);
        case 'REACH_SCORE':
          return percentageOf(ChallengeState.getBestScore(games), challenge.reachScore ?? 0);
        default:
          return percentageOf(
            ChallengeState.getCountPlays(challenge, games, plays),
            ChallengeState.getTotalPlays(challenge),
          );
      }
    };
    return {
      ...challenge,
      percentage: Math.min(100, percentage()),
      allDaysPlaying:
        challenge.challengeType !== 'RECORD_PLAYS_DAYS' ||
        hasPlayedAllDays(challenge, plays, current),
    };
  },

  /** The goal in one line. A number that is still to be entered shows as 0. */
  subTitle(texts: BoardGamesLocalizations, challenge: Goal): string {
    const { challengeType, reachHIndex, reachScore } = challenge;
    const games = challenge.gamesChallengeCount ?? 0;
    const plays = challenge.playsChallengeCount ?? 0;
    switch (challengeType) {
      case 'GAMES_X_TIMES':
        if (plays === 1) return texts.replaceText('goal_games_once', '%%GAMES%%', games);
        if (games === 1) return texts.replaceText('goal_one_game', '%%PLAYS%%', plays);
        return texts.replaceSomeText('goal_games', { '%%GAMES%%': games, '%%PLAYS%%': plays });
      case 'RECORD_PLAYS':
        return texts.replaceText('goal_plays', '%%PLAYS%%', plays);
      case 'NEXT_H_INDEX':
        return texts.replaceText('goal_h_index', '%%H_INDEX%%', reachHIndex ?? 0);
      case 'REACH_SCORE':
        return texts.replaceText('goal_score', '%%SCORE%%', reachScore ?? 0);
      default:
        return name(texts, challengeType);
    }
  },

  toString: recordText,
};

/** Nothing can be reached of a challenge that asks for nothing. */
const percentageOf = (reached: number, total: number): number =>
  total > 0 ? Math.trunc((reached * 100) / total) : 0;

function hIndexPercentage(target: number | null, games: readonly Played[]): number {
  const hIndex = getHIndex(games);
  if (target === null) return 0;
  return hIndex >= target ? 100 : wholePart((getHIndexProgress(games) - hIndex) * 100);
}

type Weekdays = Pick<ChallengeState, 'recordPlaysDays'>;

const isChosen = ({ recordPlaysDays }: Weekdays, day: string): boolean =>
  recordPlaysDaysIsWeekday(recordPlaysDays, weekday(day));

/** The days with a play, without days off. */
const getDaysPlayed = (challenge: ChallengeState, plays: readonly PlayDate[]): string[] =>
  [...new Set(plays.map(({ playDate }) => getDateStringDB(playDate)))].filter(day =>
    isChosen(challenge, day),
  );

/** Whether there is a play on every chosen day that is over. */
function hasPlayedAllDays(
  challenge: ChallengeState,
  plays: readonly PlayDate[],
  current: string,
): boolean {
  const { periodStart, periodEnd } = challenge;
  if (periodStart === null) return true;
  const [last = ''] = [periodEnd ?? '~', addDays(current, -1)].map(getDateStringDB).sort();
  const played = getDaysPlayed(challenge, plays).filter(day => day <= last);
  return played.length >= countChosenDays(challenge, periodStart, last);
}

/** The days of a period, in order. Weekdays that were not chosen are days off. */
function daysOf(challenge: ChallengeState, first: string, last: string): ChallengeDay[] {
  const days: ChallengeDay[] = [];
  const end = getDateStringDB(last);
  for (let day = getDateStringDB(first); day <= end; day = getDateStringDB(addDays(day, 1))) {
    days.push({ day, isChosen: isChosen(challenge, day) });
  }
  return days;
}

/** How many of them there are, also of a period of decades. */
export function countChosenDays(challenge: Weekdays, first: string, last: string): number {
  const length = Math.max(0, daysBetween(time000(first), time000(last)) + 1);
  const fullWeeks = Math.trunc(length / 7);
  const rest = Array.from({ length: length % 7 }, (_, day) => addDays(first, day));
  return (
    fullWeeks * challenge.recordPlaysDays.filter(Boolean).length +
    rest.filter(day => isChosen(challenge, day)).length
  );
}
