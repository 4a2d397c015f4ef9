/*
 * Tests how far the challenges of the device's owner have come. A small log with hand-picked plays
 * covers the edges of a period, quantities, filters and the h-index. The last test then compares
 * 60 generated challenges with `countSlowly`, a plain second way of counting that shares no code
 * with the statistics. All tests read the percentages from the store, after `updateChallenges` has
 * filled it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { groupBy } from '#/extensions/list';
import { updateChallenges } from '#/lists/challenges';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import type { Backup } from '#/services/backup/backup';
import { testBackup } from '#/services/backup/test_backup';
import { chance } from '#/services/demo/chance';
import { createDemoLog } from '#/services/demo/demo_log';

let app: Awaited<ReturnType<typeof testApp>>;

/**
 * Rows have the stored form: codes in lower case, and an end at midnight that still stands for the
 * whole last day. `values` comes last and may replace the period.
 */
const challenge = (name: string, challengeType: string, values: object) => ({
  name,
  challengeType,
  region: 'local',
  createdBy: '',
  createdDate: '2024-03-01',
  periodStart: '2024-03-01 00:00:00',
  periodEnd: '2024-03-31 00:00:00',
  ...values,
});

beforeEach(async () => {
  // Only Date is faked. Timers stay real, so code that waits for one still goes on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour' },
        { id: 2, name: 'Lighthouse', visible: 0 },
      ],
      players: [
        { id: 1, name: 'Zoe', me: 1 },
        { id: 2, name: 'Adam' },
      ],
      plays: [
        { id: 1, gameId: 1, playDate: '2024-02-29 23:59:59' },
        { id: 2, gameId: 1, playDate: '2024-03-01' },
        { id: 3, gameId: 2, playDate: '2024-03-05 20:00:00', quantity: 2 },
        { id: 4, gameId: 2, playDate: '2024-03-06 20:00:00' },
        { id: 5, gameId: 1, playDate: '2024-03-31 23:00:00' },
      ],
      playersPlays: [
        { playId: 1, playerId: 1, score: 99 },
        { playId: 2, playerId: 1, score: 30 },
        { playId: 3, playerId: 1, score: 50 },
        { playId: 3, playerId: 2, score: 80 },
        { playId: 4, playerId: 2, score: 90 },
        { playId: 5, playerId: 1 },
      ],
      challenges: [
        challenge('eight plays', 'record_plays', { playsChallengeCount: 8 }),
        challenge('two games twice', 'games_x_times', {
          gamesChallengeCount: 2,
          playsChallengeCount: 2,
          gamesFilter: '2,1',
        }),
        challenge('hundred points', 'reach_score', { reachScore: 100 }),
        challenge('with Adam', 'record_plays', { playsChallengeCount: 8, playersLocalIds: '2' }),
      ],
    }),
  );
});
afterEach(() => {
  vi.useRealTimers();
});

const shown = async () => {
  await updateChallenges(app);
  const challenges = app.store.getState().challenges.challenges ?? [];
  return challenges.map(({ name, percentage }) => [name, percentage]);
};

test('count what the owner of the device played in their period, and nothing else', async () => {
  // Plays 2, 3 and 5 count, with quantities 1, 2 and 1: 4 of 8 plays are 50 %. Each game thus has
  // 2 plays, which completes the second challenge. The owner's best score is 50 of 100, as Adam's
  // 80 and 90 are not the owner's. Adam sat only at play 3 with the owner, whose 2 plays of 8 are
  // 25 %. Play 5, late on the last day, is in even though the clock stands at 10 March.
  expect(await shown()).toEqual([
    ['eight plays', 50],
    ['two games twice', 100],
    ['hundred points', 50],
    ['with Adam', 25],
  ]);
});

test('an h-index that was reached after the last day came too late', async () => {
  const month = challenge('h-index of February', 'next_h_index', {
    periodStart: '2024-02-01 00:00:00',
    periodEnd: '2024-02-29 00:00:00',
    reachHIndex: 1,
  });
  // By the end of March, Harbour has 3 plays and Lighthouse 2, an h-index of 2. The play of
  // February is among them.
  const late = challenge('h-index of March', 'next_h_index', { reachHIndex: 2 });
  for (const row of [month, late]) {
    await app.repository.challengesService.addChallenge(ChallengeRepository.fromMap(row));
  }
  expect((await shown()).slice(-2)).toEqual([
    ['h-index of February', 100],
    ['h-index of March', 100],
  ]);
  // In February there was one play of one game.
  await app.repository.playsService.deletePlayById(1);
  // March keeps its index of 2, since both games still have 2 plays. February has no play left.
  expect((await shown()).slice(-2)).toEqual([
    ['h-index of February', 0],
    ['h-index of March', 100],
  ]);
});

test('belong to the owner of the device: without one there are none', async () => {
  await app.repository.playersService.deletePlayerById(1);
  expect(await shown()).toEqual([]);
});

/** As one would count by hand, play by play and day by day. */
function countSlowly(log: Backup, row: ReturnType<typeof challenge>): number {
  // An absent or empty text gives no ids, which the filters below take as no restriction. The
  // empty parts are dropped while they are still text, so a '0' survives; the flags of the
  // weekdays need it.
  const ids = (text: unknown) =>
    String(text ?? '')
      .split(',')
      .filter(Boolean)
      .map(Number);
  const values = row as Record<string, unknown>;
  // Cut to the day, dates compare correctly as text, and a play at 23:00 on the last day is not
  // later than `end`.
  const [start, end] = [row.periodStart.slice(0, 10), row.periodEnd.slice(0, 10)];
  const [games, people] = [ids(values.gamesFilter), ids(values.playersLocalIds)];
  const [places, numbers] = [ids(values.locationsLocalIds), ids(values.playersCount)];
  // Without an automa this is undefined, and everybody at the table counts as human.
  const automa = log.players.find(({ isAutoma }) => isAutoma === 1)?.id;
  const tables = groupBy(log.playersPlays, ({ playId }) => playId);
  const perGame = new Map<number, number>();
  const days = new Set<string>();
  let best = 0;
  for (const play of log.plays) {
    const day = play.playDate.slice(0, 10);
    const results = tables.get(play.id) ?? [];
    const mine = results.find(({ playerId }) => playerId === 1);
    // The end holds for every type. The start is checked further down, because an h-index also
    // counts what was played before it.
    if (!mine || day > end) continue;
    const humans = results.filter(({ playerId }) => playerId !== automa).length;
    // Everyone in `people` must have taken part, whereas one match is enough for games, places and
    // numbers of players.
    const counts =
      day >= start &&
      (games.length === 0 || games.includes(play.gameId)) &&
      people.every(id => results.some(({ playerId }) => playerId === id)) &&
      (places.length === 0 || places.includes(play.locationId ?? 0)) &&
      (numbers.length === 0 || numbers.includes(humans));
    // An h-index takes every play of the owner up to the end, whatever the start and the filters
    // say.
    if (!counts && row.challengeType !== 'next_h_index') continue;
    perGame.set(play.gameId, (perGame.get(play.gameId) ?? 0) + (play.quantity ?? 1));
    days.add(day);
    best = Math.max(best, mine.score ?? 0);
  }
  // Most played first: both the games challenge and the h-index look at the top of this list.
  const counts = [...perGame.values()].sort((a, b) => b - a);
  // Rounded down and capped: 2 of 3 gives 66, and 5 of 3 gives 100.
  const part = (reached: number, asked: unknown) =>
    Math.min(100, Math.floor((100 * reached) / Number(asked)));
  const add = (list: readonly number[]) => list.reduce((total, count) => total + count, 0);
  switch (row.challengeType) {
    case 'games_x_times': {
      const { gamesChallengeCount: n, playsChallengeCount: times } = values;
      // Extra plays of one game do not help another. With 2 games asked twice and counts of 3, 1
      // and 1, the top two give 2 + 1 of 4, or 75 %.
      const counted = counts.slice(0, Number(n)).map(count => Math.min(count, Number(times)));
      return part(add(counted), Number(n) * Number(times));
    }
    case 'record_plays':
      return part(add(counts), values.playsChallengeCount);
    case 'reach_score':
      return part(best, values.reachScore);
    case 'record_plays_days': {
      const flags = ids(values.recordPlaysDays);
      let [asked, played] = [0, 0];
      // By the clock on the wall, at noon, when no clock changes.
      for (const day = new Date(`${start}T12:00:00`); ; day.setDate(day.getDate() + 1)) {
        const text = [day.getFullYear(), day.getMonth() + 1, day.getDate()]
          .map(part => String(part).padStart(2, '0'))
          .join('-');
        // The only way out of the loop, which has no condition of its own.
        if (text > end) break;
        // The flags begin with Monday, but `getDay` begins with Sunday as 0: Sunday becomes 6 and
        // Monday 0.
        if (flags[(day.getDay() + 6) % 7] !== 1) continue;
        asked++;
        if (days.has(text)) played++;
      }
      return part(played, asked);
    }
    default: {
      let h = 0;
      // Counts of 3, 2 and 2 give 2: the third game would need more than 2 plays.
      while ((counts[h] ?? 0) > h) h++;
      if (h >= Number(values.reachHIndex)) return 100;
      const next = h + 1;
      // Below the goal, progress is measured towards the next index, not towards the goal itself.
      // Counts of 3, 2 and 2 have index 2, so the next square is 3 × 3. They fill 7 of its 9
      // plays, 4 of which belong to the square already reached: 3 of 5, or 60 %.
      const useful = add(counts.slice(0, next).map(count => Math.min(count, next)));
      return part(useful - h * h, next * next - h * h);
    }
  }
}

test('every type agrees with a slow count, also over changes of the clock', async () => {
  const zone = process.env.TZ;
  // Madrid changes its clocks in March and October, so many of the periods contain a day of 23 or
  // 25 hours.
  process.env.TZ = 'Europe/Madrid';
  try {
    const luck = chance(7);
    const demo = createDemoLog({ games: 20, plays: 400, lastDay: '2024-12-30' });
    // A stored filter, ids from 1 to `max` joined by commas, or an empty text for no filter.
    const some = (count: number, max: number) =>
      luck.once(2)
        ? ''
        : luck
            .some(
              Array.from({ length: max }, (_, i) => i + 1),
              count,
            )
            .join();
    const rows = Array.from({ length: 60 }, (_, i) => {
      // Days from 10 to 28 exist in every month. As starts lie in months 2 to 6 and ends in 7 to
      // 12, no period is reversed.
      const day = (month: number) =>
        `2024-${String(month).padStart(2, '0')}-${luck.between(10, 28)} 00:00:00`;
      const types = ['games_x_times', 'record_plays', 'reach_score', 'record_plays_days'];
      // Taking turns gives each of the five types 12 challenges. Flag 5, Saturday, is always set
      // and every period is longer than a week, so `countSlowly` never divides by 0 days.
      return challenge(`${i}`, [...types, 'next_h_index'][i % 5] ?? '', {
        periodStart: day(luck.between(2, 6)),
        periodEnd: day(luck.between(7, 12)),
        gamesChallengeCount: luck.between(1, 6),
        playsChallengeCount: luck.between(1, 30),
        reachScore: luck.between(50, 300),
        reachHIndex: luck.between(3, 9),
        recordPlaysDays: Array.from({ length: 7 }, (_, d) =>
          Number(d === 5 || luck.once(2)),
        ).join(),
        gamesFilter: some(8, 20),
        playersLocalIds: luck.once(3) ? some(1, 6) : '',
        locationsLocalIds: some(2, 4),
        playersCount: some(3, 6),
      });
    });
    await app.repository.backupService.restoreBackup({
      ...demo,
      challenges: rows.map((row, i) => ({ ...ChallengeRepository.fromMap(row), id: i + 1 })),
    });
    expect(await shown()).toEqual(rows.map(row => [row.name, countSlowly(demo, row)]));
  } finally {
    // Assigning undefined to an environment variable would store the text 'undefined', so a zone
    // that was not set has to be deleted.
    if (zone === undefined) delete process.env.TZ;
    else process.env.TZ = zone;
  }
});
