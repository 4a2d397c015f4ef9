import { beforeAll, expect, test, vi } from 'vitest';
import { tellEvenings } from '#/sync/test_evenings';
import {
  bringInStep,
  has,
  pass,
  personOf,
  readBgg,
  readDevice,
  type Side,
  tell,
} from '#/sync/test_stories';
import { createDevice, type Device, signIn } from '#/sync/test_two_devices';
import type { Account } from '../../fake_bgg/accounts';
import { inProcess } from '../../fake_bgg/in_process';
import { createWorld } from '../../fake_bgg/world';

/** More of them with RUNS=500, other ones with FIRST=1000, and one alone with RUN=17. */
const { RUNS = '12', RUN, FIRST = '0' } = process.env;

const world = createWorld(12);
const accounts = world.accounts.slice(0, 2);
let devices: Device[];

beforeAll(async () => {
  for (const level of ['warn', 'error', 'log'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  // Uploads that are tried again later would run within another story.
  const { setTimeout } = globalThis;
  vi.stubGlobal('setTimeout', (work: () => void, pause = 0) =>
    pause < 10_000 ? setTimeout(work, pause) : 0,
  );
  devices = [await createDevice(inProcess(world)), await createDevice(inProcess(world))];
});

const runs = RUN
  ? [Number(RUN)]
  : Array.from({ length: Number(RUNS) }, (_, run) => Number(FIRST) + run);

/** Each device has its own names for people. */
const withoutNames = ({ plays, games }: Side, deletedGames: ReadonlySet<string>) => ({
  games: Object.fromEntries(
    [...games]
      .toSorted(([a], [b]) => a - b)
      .map(([id, game]) => [id, deletedGames.has(`game ${id}`) ? { ...game, text: '' } : game]),
  ),
  plays: Object.fromEntries(
    [...plays].toSorted().map(([key, those]) => [
      key,
      those.map(play => ({
        ...play,
        results: play.results.map(({ name, ...result }) => result),
      })),
    ]),
  ),
});

test.each(runs)(
  'run %i: two devices and two accounts agree in the end, and nothing is lost, doubled or swapped',
  { timeout: 60_000 },
  async run => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-01T12:00:00Z') });
    const { lines, truth } = await tell(run, world, accounts, devices);
    for (let round = 0; round < 3; round++) {
      for (const device of devices) {
        for (const { username } of accounts) {
          pass(70);
          signIn(device, username);
          await bringInStep(device);
        }
      }
    }
    const story = lines.join('\n');
    const peopleOf = (mark: string) =>
      [...(truth.names.get(mark) ?? [])].map(name => personOf(truth, name));
    // A player who left a play and was added again may have two marks in it.
    const isSame = (mark: string) => (other: string) =>
      peopleOf(other).some(person => peopleOf(mark).includes(person));
    const bgg = readBgg(accounts);
    const sides = [bgg, ...(await Promise.all(devices.map(readDevice)))];
    for (const side of sides.slice(1)) {
      expect(withoutNames(side, truth.deletedGames), story).toEqual(
        withoutNames(bgg, truth.deletedGames),
      );
    }
    for (const [key, { marks, left, isDeleted }] of truth.plays) {
      const there = bgg.plays.get(key) ?? [];
      if (isDeleted && truth.isRestored) continue;
      const count = truth.blurred.has(key) ? Math.min(1, there.length) : there.length;
      expect(count, `${key}\n${story}`).toBe(isDeleted ? 0 : 1);
      // Somebody who was added on both sides sits there once.
      const isThere = (mark: string) =>
        there.some(({ results }) =>
          results.some(
            each => each.mark === mark || peopleOf(mark).includes(personOf(truth, each.name)),
          ),
        );
      const missing = [...marks].filter(
        mark => there.length > 0 && ![...left].some(isSame(mark)) && !isThere(mark),
      );
      expect(missing, `${key}\n${story}`).toEqual([]);
    }
    for (const [key, { results }] of sides.flatMap(({ plays }) =>
      [...plays].flatMap(([key, those]) => those.map(play => [key, play] as const)),
    )) {
      // An old backup may bring back what was nowhere for a while.
      const marks = [...(truth.plays.get(key)?.marks ?? truth.scores.keys())];
      for (const { mark, name, score } of results) {
        expect(peopleOf(mark), `${mark}\n${story}`).toContain(personOf(truth, name));
        const scores = marks
          .filter(isSame(mark))
          .flatMap(each => [...(truth.scores.get(each) ?? [])]);
        expect(scores, `${mark}\n${story}`).toContain(score);
      }
    }
    for (const [place, words] of truth.written) {
      const isGame = place.startsWith('game');
      // An old backup may bring back a play for a while that was deleted on both sides.
      if (!isGame && (truth.plays.get(place)?.isDeleted ?? true)) continue;
      const texts = isGame ? [bgg.games.get(Number(place.split(' ')[1]))] : bgg.plays.get(place);
      const text = texts?.map(each => each?.text).join(' ') ?? '';
      const lost = words.filter(word => !has(text, word));
      expect(lost, `${place}\n${story}`).toEqual([]);
      // Backups bring back what was erased, and two that were one play may both have it.
      if (truth.isRestored || truth.blurred.has(place)) continue;
      const all: readonly string[] = text.match(/\bw\d+\b/g) ?? [];
      const wrong = all.filter((word, at) => truth.erased.has(word) || all.indexOf(word) !== at);
      expect(wrong, `${place}: ${text}\n${story}`).toEqual([]);
    }
  },
);

test.each(runs)(
  'evenings %i: each play stands everywhere as it was left',
  { timeout: 60_000 },
  async run => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-01T12:00:00Z') });
    await tellEvenings(run, world, accounts[0] as Account, devices);
  },
);
