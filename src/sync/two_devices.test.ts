import { beforeAll, expect, test, vi } from 'vitest';
import { chance } from '#/extensions/chance';
import { addDays, getDateStringDB } from '#/extensions/date_time';
import { inTurn } from '#/extensions/in_turn';
import { eachStatus } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { hasWords } from '#/models/told';
import { BoardgameModule } from '#/modules/boardgame_module';
import { performRestoreBackupLudorin } from '#/modules/jobs/restore_backup';
import { PlaysModule } from '#/modules/plays_module';
import { writeBackup } from '#/services/backup/backup_files';
import { testBackup } from '#/services/backup/test_backup';
import { PlaysNewState } from '#/store/new_play';
import { performDownloadBGG } from '#/sync/import_bgg';
import { startSendingChanges } from '#/sync/send_changes';
import { connections, createDevice, type Device } from '#/sync/test_two_devices';
import { performUploadBGG } from '#/sync/upload_bgg';
import type { Account, Play } from '../../fake_bgg/accounts';
import { inProcess } from '../../fake_bgg/in_process';
import { startLag } from '../../fake_bgg/lag';
import { createWorld, newId } from '../../fake_bgg/world';

/** More of them with RUNS=500, one of them alone with RUN=17. */
const { RUNS = '12', RUN } = process.env;
const STEPS = 30;
const yes = [async () => true, async () => true] as const;

const world = createWorld(12);
const account = world.accounts[0] as Account;
let devices: Device[];

beforeAll(async () => {
  for (const level of ['warn', 'error', 'log'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  // What looks again later would do so in another story.
  const { setTimeout } = globalThis;
  vi.stubGlobal('setTimeout', (work: () => void, pause = 0) =>
    pause < 10_000 ? setTimeout(work, pause) : 0,
  );
  devices = [await createDevice(inProcess(world)), await createDevice(inProcess(world))];
});

const runs = RUN ? [Number(RUN)] : Array.from({ length: Number(RUNS) }, (_, run) => run);

test.each(runs)(
  'run %i: two devices and BGG agree in the end, and nothing that somebody wrote is gone',
  { timeout: 60_000 },
  async run => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-01T12:00:00Z') });
    const story = await tell(run);
    for (let round = 0; round < 3; round++) {
      for (const device of devices) {
        pass(70);
        await bringInStep(device);
      }
    }
    const [first, second] = await Promise.all(devices.map(readDevice));
    const onBgg = readBgg();
    const told = story.lines.join('\n');
    expect(first, told).toEqual(onBgg);
    expect(second, told).toEqual(onBgg);
    for (const [place, words] of story.written) {
      if (story.deleted.has(place)) continue;
      for (const word of words) {
        const text = onBgg[place]?.map(({ text }) => text).join(' ') ?? '';
        expect(hasWords(text, word), `${word} of ${place}\n${told}`).toBe(true);
      }
    }
    const days = [...story.plays].map(getDateStringDB);
    for (const day of days) {
      const deleted = story.deleted.get(day);
      if (deleted && story.isRestored) continue;
      const there = onBgg[day] ?? [];
      const count = days.filter(each => each === day).length - (deleted?.size ?? 0);
      expect(there.length, `${day} ${JSON.stringify(there)}\n${told}`).toBe(count);
    }
  },
);

type Story = {
  lines: string[];
  /** What was written of a day's plays, or of a game. */
  written: Map<string, string[]>;
  /** When each play began. */
  plays: Set<string>;
  /** What was deleted of each day. */
  deleted: Map<string, Set<string | number>>;
  /** A backup brings back what was deleted after it was made. */
  isRestored: boolean;
};

let minutes = 0;
const pass = (more: number) => {
  minutes += more;
  vi.setSystemTime(new Date('2026-03-01T12:00:00Z').getTime() + minutes * 60_000);
};

async function tell(run: number): Promise<Story> {
  const luck = chance(run);
  const story: Story = {
    lines: [],
    written: new Map(),
    plays: new Set(),
    deleted: new Map(),
    isRestored: false,
  };
  let words = 0;
  const write = (place: string) => {
    const word = `w${++words}`;
    story.written.set(place, [...(story.written.get(place) ?? []), word]);
    return word;
  };
  const newDay = () => getDateStringDB(addDays('2026-01-01', words));
  await startAfresh();

  const onDevice: Record<string, (device: Device) => Promise<unknown>> = {
    async 'logs a play'(device) {
      const earlier = [...story.plays].map(getDateStringDB);
      const day = earlier.length > 0 && luck.once(4) ? luck.pick(earlier) : newDay();
      const dateTime = `${day} 20:${10 + words++}:00`;
      story.plays.add(dateTime);
      const [game] = await device.repository.gamesService.getGames();
      const people = await device.repository.playersService.getPlayers();
      const players = people.map(person => ({ ...person, winner: luck.once(2) }));
      // Of twins that differ in nothing, a restored log could not tell which one had arrived.
      const place = { id: null, name: `Place ${words}`, color: null };
      const location = {
        ...place,
        id: await device.repository.locationsService.addLocation(place),
      };
      const form = { dateTime, game, players, location } as never;
      await PlaysModule.save(device, { ...PlaysNewState.init(), ...(form as PlaysNewState) });
    },
    async 'comments a play'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      const notes = `${play.notes ?? ''} ${write(getDateStringDB(play.playDate))}`.trim();
      await PlaysModule.update(device, play, tx => tx.playsService.updatePlayNotes(play.id, notes));
    },
    async 'enters a score'(device) {
      const play = await anyPlay(device);
      const result = play && luck.pick(play.players);
      if (!result) return;
      await PlaysModule.update(device, play, tx =>
        tx.playsService.updatePlayerPlayScoreAndWinner(result.id, ++words, luck.once(2)),
      );
    },
    async 'corrects the length'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      await PlaysModule.update(device, play, tx =>
        tx.playsService.updatePlayLength(play.id, ++words),
      );
    },
    async 'rates a game'(device) {
      const game = await anyGame(device);
      await BoardgameModule.updateMyRating(device, game, luck.between(1, 20) / 2);
    },
    async 'comments a game'(device) {
      const game = await anyGame(device);
      const notes = `${game.notes ?? ''} ${write(`game ${game.bggId}`)}`.trim();
      await BoardgameModule.updateNotes(device, game, notes);
    },
    async 'deletes a play'(device) {
      const play = luck.once(2) ? await anyPlay(device) : null;
      if (!play) return;
      const day = getDateStringDB(play.playDate);
      const others = story.deleted.get(day) ?? [];
      story.deleted.set(day, new Set([...others, play.bggPlayId ?? play.playDate]));
      await PlaysModule.delete(device, play);
      await inTurn(`play ${play.id}`, async () => {});
    },
    async imports(device) {
      await performDownloadBGG(device);
    },
    async uploads(device) {
      await performUploadBGG(device, ...yes);
    },
    async 'is started anew'(device) {
      startSendingChanges(device);
    },
    async 'makes a backup'(device) {
      device.backups.push(
        await writeBackup(await device.repository.backupService.getBackup(), [], 'JSON'),
      );
    },
    async 'restores a backup'(device) {
      if (device.backups.length === 0) return;
      story.isRestored = true;
      await performRestoreBackupLudorin(device, luck.pick(device.backups));
      await forgetWhatIsNowhere(story);
    },
  };
  const onSite: Record<string, () => void | Promise<void>> = {
    async 'comments a play'() {
      const [play] = luck.some(await answeredPlays(), 1);
      if (play) play.comments = `${play.comments} ${write(play.date)}`.trim();
    },
    async 'enters a score'() {
      const [play] = luck.some(await answeredPlays(), 1);
      if (play) luck.pick(play.players).score = String(++words);
    },
    'logs a play'() {
      const day = newDay();
      words++;
      story.plays.add(`${day} on the site`);
      account.plays.unshift(playOnBgg(1, day));
    },
    'empties a comment and a rating'() {
      const item = luck.pick(account.collection);
      story.written.delete(`game ${item.gameId}`);
      Object.assign(item, { comment: '', rating: null });
    },
    'comments a game'() {
      const item = luck.pick(account.collection);
      item.comment = `${item.comment} ${write(`game ${item.gameId}`)}`.trim();
    },
  };

  async function anyPlay(device: Device): Promise<PlayState | null> {
    const others = devices.filter(each => each !== device);
    const lost = (await Promise.all(others.map(getLostDays))).flat();
    const plays = (await PlaysModule.getAllPlays(device)).filter(
      ({ playDate }) => !lost.includes(getDateStringDB(playDate)),
    );
    return plays.length > 0 ? luck.pick(plays) : null;
  }
  async function anyGame({ repository }: Device) {
    return GameState.fromRepository(luck.pick(await repository.gamesService.getGames()));
  }

  /** How long BGG's lists still show what stood before, and who is the only one to write meanwhile. */
  let lag = 0;
  let writer = 0;
  for (let step = 0; step < STEPS; step++) {
    pass(luck.pick(lag > 0 ? [0, 1, 2] : [0, 1, 5, 30, 90, 1500]));
    if (lag === 0 && luck.once(10)) {
      lag = 3;
      writer = luck.between(0, 1);
      startLag(world, Number.POSITIVE_INFINITY);
      story.lines.push(`${step} the lists of BGG lag behind for ${lag} steps`);
    }
    const who = lag > 0 ? writer : luck.between(0, 4);
    const device = devices[who % 2] as Device;
    if (who === 4) {
      const what = luck.pick(Object.keys(onSite));
      story.lines.push(`${step} the site: ${what}`);
      await onSite[what]?.();
    } else {
      device.connection = luck.once(2) ? 'good' : luck.pick(connections);
      const what = luck.pick(Object.keys(onDevice));
      story.lines.push(
        `${step} device ${who % 2}: ${what} (${device.connection}) ${minutes} ${words}`,
      );
      await onDevice[what]?.(device);
      await quiet(device);
    }
    if (lag > 0) lag--;
    if (lag === 0 || step === STEPS - 1) startLag(world, 0);
  }
  return story;
}

/** Both devices have imported what BGG has of a small account. */
async function startAfresh(): Promise<void> {
  startLag(world, 0);
  minutes = 0;
  const plays = [1, 2].map(gameId => playOnBgg(gameId, `2025-12-0${gameId}`));
  const collection = [1, 2, 3].map(gameId => ({
    collid: newId(world),
    gameId,
    flags: eachStatus(status => status === 'own'),
    wishlistpriority: null,
    rating: null,
    comment: '',
  }));
  Object.assign(account, { plays, collection, collectionIsReady: true });
  for (const device of devices) {
    device.connection = 'good';
    device.backups = [];
    device.arrived.clear();
    await device.repository.backupService.restoreBackup(testBackup({}));
    await bringInStep(device);
  }
}

const playOnBgg = (gameId: number, date: string): Play => ({
  id: newId(world),
  gameId,
  date,
  quantity: 1,
  length: 0,
  location: '',
  comments: '',
  incomplete: false,
  nowinstats: false,
  players: ['Ana', 'Bo'].map(name => ({
    name,
    username: '',
    color: '',
    position: '',
    score: '',
    win: false,
    rating: '',
    isNew: false,
  })),
});

async function bringInStep(device: Device): Promise<void> {
  device.connection = 'good';
  startSendingChanges(device);
  await quiet(device);
  await performDownloadBGG(device);
  await quiet(device);
  await performUploadBGG(device, ...yes);
  await quiet(device);
}

/** Until all that was started has ended. */
async function quiet({ repository }: Device): Promise<void> {
  const changes = await repository.bggChangesService.getUnsentChanges('demo', {
    withRefused: true,
  });
  const names = changes.flatMap(({ entryId }) => [`play ${entryId}`, `game ${entryId}`]);
  for (const name of [...names, 'changes']) await inTurn(name, async () => {});
}

/** A restored backup takes the place of what was only on this device. */
async function forgetWhatIsNowhere({ written, plays }: Story): Promise<void> {
  const all = [readBgg(), ...(await Promise.all(devices.map(readDevice)))];
  for (const [place, words] of written) {
    const texts = all.flatMap(side => side[place]?.map(({ text }) => text) ?? []);
    written.set(
      place,
      words.filter(word => texts.some(text => hasWords(text, word))),
    );
  }
  const rows = devices.map(device => device.repository.playsService.getAllPlays());
  const here = new Set((await Promise.all(rows)).flat().map(({ playDate }) => playDate));
  for (const play of plays) {
    const hasArrived = play.endsWith('site') || devices.some(({ arrived }) => arrived.has(play));
    if (!hasArrived && !here.has(play)) plays.delete(play);
  }
}

/**
 * Those that nobody is looking for: what was sent and comes back with other words, before its device has
 * found it, is another play to that device.
 */
async function answeredPlays(): Promise<Play[]> {
  const days = (await Promise.all(devices.map(getLostDays))).flat();
  return account.plays.filter(({ date }) => !days.includes(date));
}

async function getLostDays({ repository }: Device): Promise<string[]> {
  const changes = await repository.bggChangesService.getChanges('play');
  return changes.flatMap(({ data }) =>
    data.sent && !data.sent.isOld ? getDateStringDB(data.sent.texts.facts.playdate) : [],
  );
}

type Side = Record<string, { text: string }[]>;

const sorted = (side: Side): Side =>
  Object.fromEntries(
    Object.entries(side).map(([place, entries]) => [
      place,
      entries.toSorted((a, b) => JSON.stringify(a).localeCompare(JSON.stringify(b))),
    ]),
  );

async function readDevice(device: Device): Promise<Side> {
  const side: Side = {};
  for (const { playDate, bggPlayId, notes, length, players } of await PlaysModule.getAllPlays(
    device,
  )) {
    const results = players
      .map(({ player, score, winner }) => `${player.name} ${score ?? ''} ${winner ?? false}`)
      .sort();
    const play = { id: bggPlayId, text: notes ?? '', length: length ?? 0, results };
    side[getDateStringDB(playDate)] = [...(side[getDateStringDB(playDate)] ?? []), play];
  }
  for (const { bggId, notes, myRating } of await device.repository.gamesService.getGames()) {
    side[`game ${bggId}`] = [{ text: notes ?? '', rating: myRating ?? 0 } as never];
  }
  return sorted(side);
}

function readBgg(): Side {
  const side: Side = {};
  for (const { id, date, comments, length, players } of account.plays) {
    const results = players.map(({ name, score, win }) => `${name} ${score} ${win}`).sort();
    side[date] = [...(side[date] ?? []), { id, text: comments, length, results } as never];
  }
  for (const { gameId, comment, rating } of account.collection) {
    side[`game ${gameId}`] = [{ text: comment, rating: rating ?? 0 } as never];
  }
  return sorted(side);
}
