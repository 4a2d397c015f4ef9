import { green, orange, red } from '@mui/material/colors';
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
import { recordPlaysDaysIsWeekday, sum } from '#/extensions/list';
import {
  toChallengeRegion,
  toChallengeType,
  toLowerCaseByLang,
  toTemplateLocalChallenge,
} from '#/extensions/string';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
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
import { readDate, readIds } from '#/models/stored_values';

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

/** A day of the challenge, "yyyy-MM-dd", and whether its weekday is among the chosen ones. */
export type ChallengeDay = Readonly<{ day: string; isChosen: boolean }>;

type Goal = Pick<
  ChallengeState,
  'challengeType' | 'gamesChallengeCount' | 'playsChallengeCount' | 'reachHIndex' | 'reachScore'
>;

type PlayDate = Readonly<{ playDate: string }>;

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
    locationsLocalIds: readIds(row.locationsLocalIds),
    recordPlaysDays: ChallengeRepository.getRecordPlaysDaysBools(row),
    templateLocalChallenge:
      row.templateLocalChallenge === null
        ? null
        : toTemplateLocalChallenge(row.templateLocalChallenge),
    templateFriendsChallenge: row.templateFriendsChallenge === null ? null : 'BEST_SCORE_TO',
    percentage: 0,
    allDaysPlaying: null,
  }),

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
    games: readonly InfoGame[],
    plays: readonly PlayDate[],
  ): number {
    const { challengeType, playsChallengeCount, recordPlaysDays } = challenge;
    if (challengeType === 'RECORD_PLAYS_DAYS') {
      const days = new Set(plays.map(({ playDate }) => getDateStringDB(playDate)));
      return [...days].filter(day => recordPlaysDaysIsWeekday(recordPlaysDays, weekday(day)))
        .length;
    }
    const limit = challengeType === 'GAMES_X_TIMES' ? (playsChallengeCount ?? 1) : Infinity;
    return sum(games.map(({ playsCount }) => Math.min(playsCount, limit)));
  },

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
        return daysOf(challenge, periodStart, periodEnd).filter(({ isChosen }) => isChosen).length;
      default:
        return 0;
    }
  },

  /** The challenge with its progress. `games` and `plays` are those of the owner that fit it. */
  savePercentage(
    challenge: ChallengeState,
    games: readonly InfoGame[],
    plays: readonly PlayDate[],
    hIndex: number | null,
    hIndexProgress: number | null,
    current = now(),
  ): ChallengeState {
    const percentage = (): number => {
      switch (challenge.challengeType) {
        case 'NEXT_H_INDEX':
          return hIndexPercentage(challenge.reachHIndex, hIndex ?? 0, hIndexProgress ?? 0);
        case 'REACH_SCORE':
          return percentageOf(Math.max(0, ...games.map(bestScore)), challenge.reachScore ?? 0);
        default:
          return percentageOf(
            ChallengeState.getCountPlays(challenge, games, plays),
            ChallengeState.getTotalPlays(challenge),
          );
      }
    };
    const daysPlayed = new Set(plays.map(({ playDate }) => getDateStringDB(playDate)));
    const allDaysPlaying =
      challenge.challengeType !== 'RECORD_PLAYS_DAYS' ||
      ChallengeState.getListOfDays(challenge, {}, current).every(
        ({ day, isChosen }) => !isChosen || daysPlayed.has(day),
      );
    return { ...challenge, percentage: Math.min(100, percentage()), allDaysPlaying };
  },

  /** The goal in one line. A number that is still to be entered shows as 0. */
  subTitle(texts: BoardGamesLocalizations, challenge: Goal): string {
    const { challengeType, gamesChallengeCount, playsChallengeCount, reachHIndex, reachScore } =
      challenge;
    const text = (key: TextKey) => texts.text(key);
    const lower = (key: TextKey) => toLowerCaseByLang(texts, texts.text(key));
    const line = (...parts: (string | number | null)[]) => parts.map(part => part ?? 0).join(' ');
    switch (challengeType) {
      case 'GAMES_X_TIMES':
        return line(
          text('play'),
          gamesChallengeCount,
          lower('games'),
          playsChallengeCount,
          text('time_each'),
        );
      case 'RECORD_PLAYS':
        return line(text('record'), playsChallengeCount, lower('plays'));
      case 'NEXT_H_INDEX':
        return line(text('reach'), reachHIndex, text('games_played'));
      case 'REACH_SCORE':
        return line(text('reach'), reachScore, lower('score'));
      default:
        return name(texts, challengeType);
    }
  },

  toString: recordText,
};

const bestScore = (game: InfoGame): number => game.bestScore;

/** Nothing can be reached of a challenge that asks for nothing. */
const percentageOf = (reached: number, total: number): number =>
  total > 0 ? Math.trunc((reached * 100) / total) : 0;

function hIndexPercentage(target: number | null, hIndex: number, progress: number): number {
  if (target === null) return 0;
  // 2.4 - 2 is a little less than 0.4, and shall still be 40 %.
  return hIndex >= target ? 100 : Math.trunc((progress - hIndex) * 100 + 1e-6);
}

/** The days of a period, in order. Weekdays that were not chosen are days off. */
function daysOf({ recordPlaysDays }: ChallengeState, first: string, last: string): ChallengeDay[] {
  const days: ChallengeDay[] = [];
  const end = getDateStringDB(last);
  for (let day = getDateStringDB(first); day <= end; day = getDateStringDB(addDays(day, 1))) {
    days.push({ day, isChosen: recordPlaysDaysIsWeekday(recordPlaysDays, weekday(day)) });
  }
  return days;
}
