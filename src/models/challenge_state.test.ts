/*
 * Checks how the progress, the status and the remaining days of a challenge follow from its goal,
 * its period and the plays. Small helpers build a full challenge, totals per game and dated plays,
 * which the tests hand to the functions of ChallengeState. Where the result depends on today, the
 * moment is passed in as a string, so the clock of the machine plays no part.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { ChallengeState } from '#/models/challenge_state';
import type { ChallengeType } from '#/models/enumerations';
import type { InfoGame } from '#/models/info_game';

const everyDay = Array<boolean>(7).fill(true);

/**
 * The given values are spread last and so replace the defaults. The period ends at midnight on 10
 * May, yet that whole day still belongs to it.
 */
const challenge = (values: Partial<ChallengeState>): ChallengeState => ({
  id: 1,
  name: 'Spring',
  region: 'LOCAL',
  challengeType: 'RECORD_PLAYS',
  periodStart: '2024-05-01 00:00:00',
  periodEnd: '2024-05-10 00:00:00',
  gamesChallengeCount: null,
  playsChallengeCount: null,
  reachHIndex: null,
  reachScore: null,
  gamesFilter: [],
  playersCount: [],
  playersLocalIds: [],
  playersBggUsernames: [],
  limitUserPublic: null,
  locationsLocalIds: [],
  recordPlaysDays: everyDay,
  templateLocalChallenge: null,
  templateFriendsChallenge: null,
  percentage: 0,
  allDaysPlaying: true,
  ...values,
});

/**
 * One number per game. The best score is ten times the plays, so [2, 6, 1] has a best score of 60,
 * which is 75 % of 80.
 */
const played = (...counts: number[]) =>
  counts.map(playsCount => ({ playsCount, bestScore: playsCount * 10 }) as InfoGame);

const playsOn = (...days: string[]) => days.map(day => ({ playDate: `2024-05-${day} 20:30:00` }));

// Three games with 2 plays each ask for 6 plays, and [5, 1] gives 2 + 1 = 3 of them, so 50 %.
// Fractions are cut off, not rounded (2 of 3 is 66), and 7 plays of 3 stop at 100.
test.each<[ChallengeType, Partial<ChallengeState>, number[], number]>([
  // Of a game's plays only as many count as are asked for.
  ['GAMES_X_TIMES', { gamesChallengeCount: 3, playsChallengeCount: 2 }, [5, 1], 50],
  ['GAMES_X_TIMES', { gamesChallengeCount: 2, playsChallengeCount: 1 }, [9, 9], 100],
  ['GAMES_X_TIMES', {}, [5], 0],
  ['RECORD_PLAYS', { playsChallengeCount: 3 }, [1, 1], 66],
  ['RECORD_PLAYS', { playsChallengeCount: 3 }, [7], 100],
  ['RECORD_PLAYS', { playsChallengeCount: 0 }, [7], 0],
  ['REACH_SCORE', { reachScore: 80 }, [2, 6, 1], 75],
  ['REACH_SCORE', { reachScore: null }, [2], 0],
  ['REACH_SCORE', { reachScore: 80 }, [], 0],
  ['MAX_SCORE', {}, [3], 0],
])('progress of %s %o after %o plays is %i %%', (challengeType, values, counts, percentage) => {
  const before = challenge({ challengeType, ...values });
  const after = ChallengeState.savePercentage(before, played(...counts), []);
  // Comparing the whole object shows that nothing but the percentage changes. allDaysPlaying stays
  // true because these types do not depend on weekdays.
  expect(after).toEqual({ ...before, percentage });
});

// Four games with 3 plays each have an h-index of 3. The 42 is the part of the step from 3 to 4
// that is done, not 3 of 4, which would be 75.
test.each([
  { target: 4, counts: [3, 3, 3, 3], percentage: 42 },
  { target: 3, counts: [2, 2, 2], percentage: 40 },
  { target: 3, counts: [3, 3, 3], percentage: 100 },
  { target: 3, counts: [], percentage: 0 },
])('$counts plays are $percentage % of the h-index $target', ({ target, counts, percentage }) => {
  const next = challenge({ challengeType: 'NEXT_H_INDEX', reachHIndex: target });
  expect(ChallengeState.savePercentage(next, played(...counts), []).percentage).toBe(percentage);
});

test('a challenge of weekdays needs a play on every chosen one that is over', () => {
  // 1 May 2024 is a Wednesday.
  const weekdays = [false, false, true, true, false, false, false];
  // Wednesdays and Thursdays from 1 to 10 May are the 1st, 2nd, 8th and 9th, so each day played is
  // worth 25 %.
  const days = challenge({ challengeType: 'RECORD_PLAYS_DAYS', recordPlaysDays: weekdays });
  const after = (today: string, ...playDays: string[]) => {
    const now = `2024-05-${today} 18:00:00`;
    const plays = playsOn(...playDays);
    const { percentage, allDaysPlaying } = ChallengeState.savePercentage(days, [], plays, now);
    return [percentage, allDaysPlaying];
  };
  // Today is never overdue: on the 1st no chosen day is over yet, so nothing has been missed.
  expect(after('01')).toEqual([0, true]);
  expect(after('02')).toEqual([0, false]);
  // Two plays on one day count as one day.
  expect(after('02', '01', '01')).toEqual([25, true]);
  // The 3rd is a Friday and adds nothing. The 9th is still missing, but it only counts as missed
  // from the 10th on.
  expect(after('09', '01', '02', '03', '08')).toEqual([75, true]);
  expect(after('10', '01', '02', '03', '08')).toEqual([75, false]);
  expect(after('11', '01', '02', '08', '09')).toEqual([100, true]);
});

test('the days of a challenge are calendar days, also when the clocks change', () => {
  // Clocks go back on 27 October in much of Europe and on 3 November in the United States. Adding
  // 24 hours to midnight of such a day would give the same date again.
  const autumn = challenge({
    challengeType: 'RECORD_PLAYS_DAYS',
    periodStart: '2024-10-26 23:30:00',
    periodEnd: '2024-11-04 00:00:00',
  });
  const days = (now: string, includeNow: boolean) =>
    ChallengeState.getListOfDays(autumn, { includeNow }, now).map(({ day }) => day.slice(5));
  // The first and the last day both count: 6 in October and 4 in November.
  expect(ChallengeState.getTotalPlays(autumn)).toBe(10);
  expect(days('2024-10-28 00:10:00', true)).toEqual(['10-26', '10-27', '10-28']);
  expect(days('2024-10-28 23:50:00', false)).toEqual(['10-26', '10-27']);
  expect(days('2024-10-25 12:00:00', true)).toEqual([]);
  // Long after the end, the list still stops at the last day of the period.
  expect(days('2025-01-01 12:00:00', true)).toHaveLength(10);
});

// Rows without values use a percentage of 0 and allDaysPlaying true. Reaching 100 % completes a
// challenge before its end, while a missed day ends it early only for RECORD_PLAYS_DAYS.
test.each<[string, Partial<ChallengeState>, string]>([
  ['2024-04-30 23:59:59', {}, 'PENDING'],
  ['2024-05-01 00:00:00', {}, 'RUNNING'],
  // A challenge that begins this evening has begun.
  ['2024-05-01 09:00:00', { periodStart: '2024-05-01 19:00:00' }, 'RUNNING'],
  ['2024-05-10 23:59:59', { percentage: 99 }, 'RUNNING'],
  ['2024-05-11 00:00:00', { percentage: 99 }, 'FAILED'],
  ['2024-05-11 00:00:00', { percentage: 100 }, 'COMPLETED'],
  ['2024-05-05 00:00:00', { percentage: 100 }, 'COMPLETED'],
  ['2024-05-05 00:00:00', { allDaysPlaying: false }, 'RUNNING'],
  [
    '2024-05-05 00:00:00',
    { allDaysPlaying: false, challengeType: 'RECORD_PLAYS_DAYS', percentage: 90 },
    'FAILED',
  ],
])('at %s a challenge with %o is %s', (now, values, status) => {
  expect(ChallengeState.getStatus(challenge(values), now)).toBe(status);
});

test('the days that are left count from today', () => {
  // Only the first run of other characters is removed, so the comparison fails if the text has
  // words on both sides of the number.
  const label = (now: string) =>
    ChallengeState.getLabelDiffDays(testTexts(), challenge({}), now).replace(/\D+/, '');
  // Before the start the days lead to 1 May, afterwards to 10 May. The late hour does not shorten
  // the count, because today is taken from midnight.
  expect(label('2024-04-28 22:00:00')).toBe('3');
  expect(label('2024-05-01 22:00:00')).toBe('9');
  expect(label('2024-05-10 22:00:00')).toBe('0');
});
