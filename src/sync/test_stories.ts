import { vi } from 'vitest';
import { addDays, getDateStringDB } from '#/extensions/date_time';
import { type CollectionStatuses, collectionStatuses, eachStatus } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { BoardgameModule } from '#/modules/boardgame_module';
import { createBackup } from '#/modules/create_backup';
import { performRestoreBackupLudorin } from '#/modules/jobs/restore_backup';
import { createLocation, deleteLocation } from '#/modules/locations';
import { mergePlayers } from '#/modules/merge_players';
import { createPlayer, deletePlayer, newPerson, savePlayer } from '#/modules/new_player';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { type Chance, chance } from '#/services/demo/chance';
import { performDownloadBGG } from '#/sync/import_bgg';
import { startSendingChanges } from '#/sync/start_sending';
import { connections, type Device, signIn } from '#/sync/test_two_devices';
import { allSent } from '#/sync/test_uploads';
import { inOneLine } from '#/sync/texts';
import { performUploadBGG } from '#/sync/upload_bgg';
import type { Account, Play, PlayPlayer } from '../../fake_bgg/accounts';
import { startLag } from '../../fake_bgg/lag';
import { newId, type World } from '../../fake_bgg/world';

const START = '2026-03-01T12:00:00Z';
const STEPS = 30;

/** A player's seat and result in a play. */
type Result = Readonly<{ mark: string; name: string; score: string; win: boolean; seat: string }>;
type Told = Readonly<{
  id: number | null;
  day: string;
  place: string;
  length: number;
  text: string;
  results: readonly Result[];
}>;
type Entry = Readonly<{ text: string; rating: number; statuses: CollectionStatuses }>;
/** A log, wherever it is: plays by their marks, and games. */
export type Side = Readonly<{
  plays: ReadonlyMap<string, readonly Told[]>;
  games: ReadonlyMap<number, Entry>;
}>;

/**
 * The expected end of a story. People, places and days change their names in a story, so a result is known by
 * its colour, the mark, which nobody changes. A play is known by its first mark.
 */
type Truth = {
  /** Everybody who ever sat in a play, by its mark; and those who may have left. */
  plays: Map<string, { marks: Set<string>; left: Set<string>; isDeleted: boolean }>;
  /** Names of one person: renamed here, or merged into another. */
  same: Map<string, string>;
  /** Every name under which a result may stand, and every score that it has had. */
  names: Map<string, Set<string>>;
  scores: Map<string, Set<string>>;
  /**
   * Plays that a backup got before BGG did, and which of them were changed since: sent from two devices in two
   * forms, nobody could tell that they are one.
   */
  copied: Set<string>;
  blurred: Set<string>;
  /** The comments on plays and games, and what was taken out of them. */
  written: Map<string, string[]>;
  erased: Set<string>;
  /** Comments on these may have gone with them, or be left on one device only. */
  deletedGames: Set<string>;
  /** A backup brings back who and what was deleted after it was made. */
  isRestored: boolean;
};

export type Story = Readonly<{ lines: readonly string[]; truth: Truth }>;

const note = <Key, Value>(map: Map<Key, Set<Value>>, key: Key, value: Value) =>
  map.set(key, (map.get(key) ?? new Set()).add(value));

/** One of the names of a person, always the same. */
export function personOf({ same }: Truth, name: string): string {
  const other = same.get(name);
  return other === undefined ? name : personOf({ same } as Truth, other);
}

const numberOf = (mark: string) => Number(mark.slice(1));
const sorted = (results: readonly Result[]) =>
  results.toSorted(
    (a, b) => numberOf(a.mark) - numberOf(b.mark) || Number(a.seat) - Number(b.seat),
  );
const keyOf = (results: readonly Readonly<{ mark: string }>[]) =>
  `c${Math.min(...results.map(({ mark }) => numberOf(mark)))}`;

function sideOf(plays: readonly Told[], games: readonly (readonly [number, Entry])[]): Side {
  const byMark = new Map<string, Told[]>();
  for (const play of plays) {
    const key = keyOf(play.results);
    byMark.set(key, [...(byMark.get(key) ?? []), { ...play, text: inOneLine(play.text) }]);
  }
  for (const same of byMark.values()) same.sort((a, b) => (a.id ?? 0) - (b.id ?? 0));
  const entries = games.map(([id, game]) => [id, { ...game, text: inOneLine(game.text) }] as const);
  return { plays: byMark, games: new Map(entries) };
}

export async function readDevice(device: Device): Promise<Side> {
  const plays = (await PlaysModule.getAllPlays(device)).map(play => ({
    id: play.bggPlayId,
    day: getDateStringDB(play.playDate),
    place: play.location?.name ?? '',
    length: play.length ?? 0,
    text: play.notes ?? '',
    results: sorted(
      play.players.map(({ player, color, score, winner, seatOrder }) => ({
        mark: color ?? '',
        name: player.name,
        score: String(score ?? ''),
        win: winner ?? false,
        seat: String(seatOrder || ''),
      })),
    ),
  }));
  const games = (await device.repository.gamesService.getGames()).map(row => {
    const game = GameState.fromRepository(row);
    const statuses = eachStatus(status => game[status]);
    return [
      game.bggId ?? 0,
      { text: game.notes ?? '', rating: game.myRating ?? 0, statuses },
    ] as const;
  });
  return sideOf(plays, games);
}

export const readBgg = (accounts: readonly Account[]): Side =>
  sideOf(
    accounts.flatMap(account =>
      account.plays.map(play => ({
        id: play.id,
        day: play.date,
        place: play.location,
        length: play.length,
        text: play.comments,
        results: sorted(
          play.players.map(({ color, name, score, win, position }) => ({
            mark: color,
            name,
            score,
            win,
            seat: position,
          })),
        ),
      })),
    ),
    accounts.flatMap(account =>
      account.collection.map(
        ({ gameId, comment, rating, flags }) =>
          [gameId, { text: comment, rating: rating ?? 0, statuses: flags }] as const,
      ),
    ),
  );

let minutes = 0;
export function pass(more: number): void {
  minutes += more;
  vi.setSystemTime(new Date(START).getTime() + minutes * 60_000);
}

export function startClock(): void {
  minutes = 0;
  pass(0);
}

export const yes = async () => true;

export async function bringInStep(device: Device): Promise<void> {
  device.connection = 'good';
  startSendingChanges(device);
  await allSent();
  await performDownloadBGG(device, { confirm: yes, isMe: async () => false, usesBgg: yes });
  await allSent();
  await performUploadBGG(device, yes);
  await allSent();
}

/** Lets chance use the devices and the site. With the same `run` the same happens. */
export async function tell(
  run: number,
  world: World,
  accounts: readonly Account[],
  devices: readonly Device[],
): Promise<Story> {
  const luck = chance(run);
  const lines: string[] = [];
  const truth: Truth = {
    plays: new Map(),
    same: new Map(),
    names: new Map(),
    scores: new Map(),
    copied: new Set(),
    blurred: new Set(),
    written: new Map(),
    erased: new Set(),
    deletedGames: new Set(),
    isRestored: false,
  };
  let count = 0;
  startClock();

  const write = (place: string) => {
    const word = `w${++count}`;
    if (truth.deletedGames.has(place)) return word;
    truth.written.set(place, [...(truth.written.get(place) ?? []), word]);
    return word;
  };
  /** Whether this comment on a play looks to another device like a list of BGG that lags behind. */
  const looksOld = async (key: string, comment: string, except?: Device) => {
    const others = devices.filter(device => device !== except);
    const noted = await Promise.all(
      others.map(({ repository }) => repository.bggChangesService.getChanges('play')),
    );
    return noted
      .flatMap(changes => [...changes.values()])
      .flatMap(({ data: { base, outdated } }) =>
        base.slice(Math.min(outdated?.log ?? 0, outdated?.game ?? 0), -1),
      )
      .some(
        ({ facts, players }) =>
          facts.comments === comment &&
          keyOf(players.map(({ color }) => ({ mark: color }))) === key,
      );
  };
  /** Takes a word out of a comment, or puts another one in its place. */
  const correct = async (place: string, text: string, device?: Device) => {
    const words = text.split(/\s+/).filter(word => /^w\d+$/.test(word));
    if (words.length === 0) return text;
    const word = luck.pick(words);
    const others = (truth.written.get(place) ?? []).filter(each => each !== word);
    truth.written.set(place, others);
    const corrected = text
      .split(/\s+/)
      .flatMap(each => (each !== word ? each : luck.once(2) ? write(place) : []))
      .join('\n');
    if (!(await looksOld(place, corrected, device))) truth.erased.add(word);
    return corrected;
  };
  const newMark = (key: string | null, name: string) => {
    const mark = `c${++count}`;
    const play = key === null ? null : truth.plays.get(key);
    if (play) play.marks.add(mark);
    else if (key === null) {
      truth.plays.set(mark, { marks: new Set([mark]), left: new Set(), isDeleted: false });
    }
    note(truth.names, mark, name);
    note(truth.scores, mark, '');
    return mark;
  };
  const newScore = (mark: string) => {
    const score = ++count;
    note(truth.scores, mark, String(score));
    return score;
  };
  /** One that the result has had, or none. */
  const formerScore = (mark: string) => luck.pick([...(truth.scores.get(mark) ?? [''])]);
  const newDay = () => addDays('2026-01-01', ++count);
  const marksOf = ({ players }: PlayState) => players.map(({ color }) => ({ mark: color ?? '' }));

  const playOnSite = (gameId: number, names: readonly string[]): Play => {
    let key: string | null = null;
    const players = names.map((name): PlayPlayer => {
      const color = newMark(key, name);
      key ??= color;
      return {
        name,
        username: '',
        color,
        position: '',
        score: '',
        win: false,
        rating: '',
        isNew: false,
      };
    });
    return {
      id: newId(world),
      gameId,
      date: getDateStringDB(newDay()),
      quantity: 1,
      length: 0,
      location: '',
      comments: '',
      incomplete: false,
      nowinstats: false,
      players,
    };
  };

  /** Both devices have imported what BGG has of two small accounts. */
  async function begin(): Promise<void> {
    startLag(world, 0);
    world.shortLists = null;
    for (const [index, account] of accounts.entries()) {
      const gameIds = [1, 2, 3].map(id => id + 3 * index);
      account.plays = gameIds.slice(0, 2).map(id => playOnSite(id, ['Ana', 'Bo']));
      account.collection = gameIds.map(gameId => ({
        collid: newId(world),
        gameId,
        flags: eachStatus(status => status === 'own'),
        wishlistpriority: null,
        rating: null,
        comment: '',
        lastmodified: '2026-01-01 12:00:00',
      }));
    }
    for (const device of devices) {
      device.connection = 'good';
      device.backups = [];
      await device.repository.backupService.restoreBackup(testBackup({}));
      for (const { username } of accounts.toReversed()) {
        signIn(device, username);
        await bringInStep(device);
      }
    }
  }

  /**
   * If a sent play comes back with other texts before its device has found it, that device takes it for
   * another play.
   */
  async function getLostMarks(except?: Device): Promise<ReadonlySet<string>> {
    const changes = await Promise.all(
      devices
        .filter(device => device !== except)
        .map(async ({ repository: { bggChangesService, playsService } }) => {
          const rows = await playsService.getAllPlays();
          const linked = new Set(rows.flatMap(({ id, bggPlayId }) => (bggPlayId ? id : [])));
          const noted = await bggChangesService.getChanges('play');
          return [...noted.values()].filter(({ entryId }) => !linked.has(entryId));
        }),
    );
    const players = changes
      .flat()
      .flatMap(({ data }) => data.base.flatMap(({ players }) => players));
    return new Set(players.map(({ color }) => color ?? ''));
  }

  /** For a play that is about to be changed. */
  function touched<Any>(play: Any, marksOf: (play: Any) => readonly { mark: string }[]): Any {
    const key = keyOf(marksOf(play));
    if (truth.copied.has(key)) truth.blurred.add(key);
    return play;
  }

  async function anyPlay(device: Device): Promise<PlayState | null> {
    const lost = await getLostMarks(device);
    const plays = (await PlaysModule.getAllPlays(device)).filter(
      play => !marksOf(play).some(({ mark }) => lost.has(mark)),
    );
    return plays.length > 0 ? touched(luck.pick(plays), marksOf) : null;
  }

  async function anyPlayOnSite(): Promise<Play | null> {
    const lost = await getLostMarks();
    const plays = luck
      .pick(accounts)
      .plays.filter(({ players }) => !players.some(({ color }) => lost.has(color)));
    return plays.length > 0 ? touched(luck.pick(plays), marksOfSitePlay) : null;
  }

  /**
   * Whether somebody has ever had one of these seats. If they have left on one device only and come back into another
   * seat, their name means both.
   */
  const wasAt = ({ name }: PlayerState, marks: Iterable<string> = []) =>
    [...marks].some(mark =>
      [...(truth.names.get(mark) ?? [])].some(
        other => personOf(truth, other) === personOf(truth, name),
      ),
    );

  const marksOfSitePlay = ({ players }: Play) => players.map(({ color }) => ({ mark: color }));
  const keyOfSitePlay = (play: Play) => keyOf(marksOfSitePlay(play));
  const anyGame = async ({ repository }: Device) =>
    GameState.fromRepository(luck.pick(await repository.gamesService.getGames()));
  const getPeople = async ({ repository }: Device) =>
    (await repository.playersService.getPlayers()).map(PlayerState.fromRepository);
  const newPlace = (device: Device) =>
    createLocation(device, { id: null, name: `Place ${++count}`, color: null } as never);
  const newName = () => `P${++count}`;

  const noteAsSame = (name: string, other: string) => {
    for (const key of truth.copied) truth.blurred.add(key);
    const [one, two] = [personOf(truth, name), personOf(truth, other)];
    if (one !== two) truth.same.set(one, two);
  };

  const onDevice: Record<string, (device: Device) => Promise<unknown>> = {
    async 'logs a play'(device) {
      const days = [...(await readDevice(device)).plays.values()].flat().map(({ day }) => day);
      const day = luck.once(4) && days.length > 0 ? luck.pick(days) : getDateStringDB(newDay());
      const people = luck.some(await getPeople(device), luck.between(2, 3));
      const game = await anyGame(device);
      let key: string | null = null;
      const players = people.map((player, index) => {
        const color = newMark(key, player.name);
        key ??= color;
        const winner = luck.once(2);
        const qrPlayer = { name: player.name, winner, color, seatOrder: index + 1 };
        return {
          player,
          qrPlayer: { ...qrPlayer, bggUsername: null, score: null, startPlayer: null },
        };
      });
      const playDate = `${day} 20:${10 + (++count % 50)}:00`;
      const code = { playDate, gameBggId: game.bggId ?? 0, online: false, quantity: 1 };
      await PlaysModule.saveQrCode(
        device,
        { ...code, location: null, length: null, incomplete: null, players: [] },
        players,
        await newPlace(device),
      );
    },
    async 'comments a play'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      const notes = `${play.notes ?? ''}\n${write(keyOf(marksOf(play)))}`.trim();
      await PlaysModule.update(device, play, tx => tx.playsService.updatePlayNotes(play.id, notes));
    },
    async 'corrects the comment on a play'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      const notes = await correct(keyOf(marksOf(play)), play.notes ?? '', device);
      await PlaysModule.update(device, play, tx => tx.playsService.updatePlayNotes(play.id, notes));
    },
    async 'enters a score'(device) {
      const play = await anyPlay(device);
      const result = play && luck.pick(play.players);
      if (!result) return;
      const score = newScore(result.color ?? '');
      await PlaysModule.update(device, play, tx =>
        tx.playsService.updatePlayerPlayScoreAndWinner(result.id ?? 0, score, luck.once(2)),
      );
    },
    async 'puts a score back'(device) {
      const play = await anyPlay(device);
      const result = play && luck.pick(play.players);
      if (!result) return;
      const former = formerScore(result.color ?? '');
      const score = former === '' ? null : Number(former);
      const change = { score, winner: Number(result.winner ?? false) };
      await PlaysModule.update(device, play, tx =>
        tx.importService.updateResults([[result.id ?? 0, change]]),
      );
    },
    async 'corrects the length'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      await PlaysModule.update(device, play, tx =>
        tx.playsService.updatePlayLength(play.id, ++count),
      );
    },
    async 'changes the day'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      const date = `${getDateStringDB(newDay())} 19:00:00`;
      await PlaysModule.update(device, play, tx =>
        tx.playsService.updatePlayDateTime(play.id, date),
      );
    },
    async 'changes the place'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      const place = await newPlace(device);
      await PlaysModule.update(device, play, tx =>
        tx.playsService.updatePlayLocation(play.id, place.id),
      );
    },
    async 'changes the seats'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      const seats = luck.some(
        play.players.map((_, index) => index + 1),
        play.players.length,
      );
      await PlaysModule.update(device, play, async tx => {
        const rows = await tx.playsService.getPlayerByPlayId(play.id);
        for (const [index, row] of rows.entries()) {
          await tx.playsService.updatePlayerPlay({ ...row, seatOrder: seats[index] ?? null });
        }
      });
    },
    async 'adds somebody to a play'(device) {
      const play = await anyPlay(device);
      const people = await getPeople(device);
      const key = play && keyOf(marksOf(play));
      const others = people.filter(
        player =>
          !play?.players.some(({ player: { id } }) => player.id === id) &&
          !wasAt(player, truth.plays.get(key ?? '')?.marks),
      );
      if (!play || others.length === 0) return;
      const player = luck.pick(others);
      const color = newMark(keyOf(marksOf(play)), player.name);
      const result = { id: null, playId: play.id, playerId: player.id, color, seatOrder: 9 };
      await PlaysModule.update(device, play, tx =>
        tx.playsService.addPlayerPlay({
          ...result,
          score: newScore(color),
          winner: 0,
          startPlayer: null,
          team: null,
        }),
      );
    },
    async 'puts somebody in the place of another'(device) {
      const play = await anyPlay(device);
      const result = play && luck.pick(play.players);
      if (!result) return;
      const others = (await getPeople(device)).filter(
        player => !wasAt(player, truth.plays.get(keyOf(marksOf(play)))?.marks),
      );
      if (others.length === 0) return;
      const player = luck.pick(others);
      note(truth.names, result.color ?? '', player.name);
      await PlaysModule.update(device, play, async tx => {
        const rows = await tx.playsService.getPlayerByPlayId(play.id);
        const row = rows.find(({ id }) => id === result.id);
        if (row) await tx.playsService.updatePlayerPlay({ ...row, playerId: player.id });
      });
    },
    async 'takes somebody out of a play'(device) {
      const play = await anyPlay(device);
      if (!play) return;
      const key = keyOf(marksOf(play));
      const others = play.players.filter(({ color }) => color !== key);
      if (others.length === 0) return;
      const result = luck.pick(others);
      truth.plays.get(key)?.left.add(result.color ?? '');
      await PlaysModule.update(device, play, tx =>
        tx.playsService.deletePlayersPlaysById(result.id ?? 0),
      );
    },
    async 'renames somebody'(device) {
      const player = luck.pick(await getPeople(device));
      const name = newName();
      noteAsSame(player.name, name);
      await savePlayer(device, { ...player, name });
    },
    async 'gets to know somebody'(device) {
      const people = await getPeople(device);
      const used = new Set(people.map(({ name }) => name));
      const former = [...truth.names.values()]
        .flatMap(names => [...names])
        .filter(name => !used.has(name));
      const name = luck.once(2) && former.length > 0 ? luck.pick(former) : newName();
      const row = newPerson(name, null, []);
      await createPlayer(device, PlayerState.fromRepository(row as never));
    },
    async 'sees that two people are one'(device) {
      const people = await getPeople(device);
      const [player, other] = luck.some(people, 2);
      if (!player || !other) return;
      const wereTogether = [...truth.plays.values()].some(
        ({ marks }) => wasAt(player, marks) && wasAt(other, marks),
      );
      if (wereTogether) return;
      noteAsSame(player.name, other.name);
      await mergePlayers(device, player, other);
    },
    async 'deletes somebody'(device) {
      const plays = await PlaysModule.getAllPlays(device);
      const lost = await getLostMarks(device);
      const seatsOf = ({ id }: PlayerState) =>
        plays.flatMap(play =>
          play.players.filter(({ player }) => player.id === id).map(({ color }) => [play, color]),
        ) as [PlayState, string][];
      // A play is known by its first mark, and one that another device looks for must stay as it is.
      const people = (await getPeople(device)).filter(player =>
        seatsOf(player).every(
          ([play, mark]) =>
            mark !== keyOf(marksOf(play)) && !marksOf(play).some(each => lost.has(each.mark)),
        ),
      );
      if (people.length === 0) return;
      const player = luck.pick(people);
      for (const [play, mark] of seatsOf(player)) {
        truth.plays.get(keyOf(marksOf(touched(play, marksOf))))?.left.add(mark);
      }
      await deletePlayer(device, player.id);
    },
    async 'deletes a place'(device) {
      const play = await anyPlay(device);
      const { location } = play ?? {};
      if (!location) return;
      await deleteLocation(device, location.id);
    },
    async 'rates a game'(device) {
      await BoardgameModule.updateMyRating(device, await anyGame(device), luck.between(1, 20) / 2);
    },
    async 'comments a game'(device) {
      const game = await anyGame(device);
      const notes = `${game.notes ?? ''}\n${write(`game ${game.bggId}`)}`.trim();
      await BoardgameModule.updateNotes(device, game, notes);
    },
    async 'corrects the comment on a game'(device) {
      const game = await anyGame(device);
      const notes = await correct(`game ${game.bggId}`, game.notes ?? '', device);
      await BoardgameModule.updateNotes(device, game, notes);
    },
    async 'changes the statuses of a game'(device) {
      const game = await anyGame(device);
      await BoardgameModule.updateCollection(device, game, {
        ...anyStatuses(luck),
        wishlistpriority: 3,
      });
    },
    async 'deletes a game'(device) {
      const games = await device.repository.gamesService.getGames();
      if (games.length < 2) return;
      const game = await anyGame(device);
      truth.written.set(`game ${game.bggId}`, []);
      truth.deletedGames.add(`game ${game.bggId}`);
      await BoardgameModule.delete(device, game);
    },
    async 'adds a game'(device) {
      const here = new Set(
        (await device.repository.gamesService.getGames()).map(({ bggId }) => bggId),
      );
      // A game that is in both accounts has one comment here, and two there.
      const isFirst = device.store.getState().collectionBGG.username === accounts[0]?.username;
      const gone = (isFirst ? [1, 2, 3] : [4, 5, 6]).filter(id => !here.has(id));
      if (gone.length === 0) return;
      await BoardgameModule.save(device, luck.pick(gone), {
        ...anyStatuses(luck),
        wishlistpriority: 3,
      });
    },
    async 'deletes a play'(device) {
      const play = luck.once(2) ? await anyPlay(device) : null;
      if (!play) return;
      const known = truth.plays.get(keyOf(marksOf(play)));
      if (known) known.isDeleted = true;
      await PlaysModule.delete(device, play);
      await allSent();
    },
    /** Notes from then may be left on one device only. */
    async 'has the games of an older log'(device) {
      const { bggChangesService, bggNotesService } = device.repository;
      const owner = (await bggNotesService.getImport())?.data.owner;
      const known = [...(await bggChangesService.getChanges('entry')).values()].filter(
        ({ username, doneDate, data }) =>
          username === owner && doneDate && !data.addedDate && !data.goneCollId,
      );
      for (const { entryId } of known) {
        truth.written.set(`game ${entryId}`, []);
        truth.deletedGames.add(`game ${entryId}`);
      }
      await bggChangesService.forgetChanges(known.map(({ id }) => id));
    },
    async 'signs in as somebody else'(device) {
      signIn(device, luck.pick(accounts).username);
    },
    async imports(device) {
      await performDownloadBGG(device, { confirm: yes, isMe: async () => false });
    },
    async uploads(device) {
      await performUploadBGG(device, yes);
    },
    async 'is started anew'(device) {
      startSendingChanges(device);
    },
    async 'makes a backup'(device) {
      device.backups.push(await backUp(device));
    },
    async 'restores a backup'(device) {
      if (device.backups.length === 0) return;
      truth.isRestored = true;
      await performRestoreBackupLudorin(device, luck.pick(device.backups));
      await forgetWhatIsNowhere();
    },
    async 'becomes the new phone of the other one'(device) {
      const other = devices.find(each => each !== device);
      if (!other) return;
      truth.isRestored = true;
      const backup = await backUp(other);
      await device.repository.backupService.restoreBackup(testBackup({}));
      await performRestoreBackupLudorin(device, backup);
      await forgetWhatIsNowhere();
    },
  };
  const backUp = async (device: Device) => {
    for (const [key, plays] of (await readDevice(device)).plays) {
      if (plays.some(({ id }) => !id)) truth.copied.add(key);
    }
    return createBackup(device, 'JSON');
  };

  /** null: every game of the account was deleted. */
  const anyEntryOnSite = () => {
    const { collection } = luck.pick(accounts);
    return collection.length > 0 ? luck.pick(collection) : null;
  };

  const onSite: Record<string, () => void | Promise<void>> = {
    async 'comments a play'() {
      const play = await anyPlayOnSite();
      if (play) play.comments = `${play.comments}\n${write(keyOfSitePlay(play))}`.trim();
    },
    async 'corrects the comment on a play'() {
      const play = await anyPlayOnSite();
      if (play) play.comments = await correct(keyOfSitePlay(play), play.comments);
    },
    async 'enters a score'() {
      const play = await anyPlayOnSite();
      const player = play && luck.pick(play.players);
      if (player) player.score = String(newScore(player.color));
    },
    async 'puts a score back'() {
      const play = await anyPlayOnSite();
      const player = play && luck.pick(play.players);
      if (player) player.score = formerScore(player.color);
    },
    async 'changes day and place'() {
      const play = await anyPlayOnSite();
      if (play) Object.assign(play, { date: getDateStringDB(newDay()), location: `At ${++count}` });
    },
    async 'adds somebody to a play'() {
      const play = await anyPlayOnSite();
      if (!play) return;
      const name = newName();
      const color = newMark(keyOfSitePlay(play), name);
      play.players.push({
        name,
        username: '',
        color,
        position: '',
        score: String(newScore(color)),
        win: false,
        rating: '',
        isNew: false,
      });
    },
    async 'takes somebody out of a play'() {
      const play = await anyPlayOnSite();
      const key = play && keyOfSitePlay(play);
      const others = play?.players.filter(({ color }) => color !== key) ?? [];
      if (!play || others.length === 0) return;
      const gone = luck.pick(others);
      truth.plays.get(key ?? '')?.left.add(gone.color);
      play.players = play.players.filter(player => player !== gone);
    },
    'logs a play'() {
      luck.pick(accounts).plays.unshift(playOnSite(1, ['Ana', 'Bo']));
    },
    'empties a comment and a rating'() {
      const item = anyEntryOnSite();
      if (!item) return;
      truth.written.delete(`game ${item.gameId}`);
      Object.assign(item, { comment: '', rating: null });
    },
    'comments a game'() {
      const item = anyEntryOnSite();
      if (item) item.comment = `${item.comment}\n${write(`game ${item.gameId}`)}`.trim();
    },
    'changes the statuses of a game'() {
      const item = anyEntryOnSite();
      if (item) item.flags = anyStatuses(luck);
    },
  };

  /** A restored backup takes the place of what was only on that device. */
  async function forgetWhatIsNowhere(): Promise<void> {
    const sides = [readBgg(accounts), ...(await Promise.all(devices.map(readDevice)))];
    const plays = sides.flatMap(side => [...side.plays.values()].flat());
    const marks = new Set(plays.flatMap(({ results }) => results.map(({ mark }) => mark)));
    for (const [key, play] of truth.plays) {
      if (!marks.has(key) && !play.isDeleted) truth.plays.delete(key);
      for (const mark of play.marks) if (!marks.has(mark)) play.left.add(mark);
    }
    const texts = [...plays, ...sides.flatMap(({ games }) => [...games.values()])];
    const all = texts.map(({ text }) => text).join(' ');
    for (const [place, words] of truth.written) {
      truth.written.set(
        place,
        words.filter(word => has(all, word)),
      );
    }
  }

  await begin();
  /** How long BGG's lists still show what stood before, and who is the only one to write meanwhile. */
  let lag = 0;
  let writer = 0;
  for (let step = 0; step < STEPS; step++) {
    pass(luck.pick(lag > 0 ? [0, 1, 2] : [0, 1, 5, 30, 90, 1500]));
    if (lag === 0 && luck.once(10)) {
      lag = 3;
      writer = luck.between(0, 1);
      startLag(world, Number.POSITIVE_INFINITY);
      lines.push(`${step} the lists of BGG lag behind for ${lag} steps`);
    }
    if (luck.once(8)) {
      const lists = { answers: 1, of: null, keep: luck.between(0, 2), isCounted: luck.once(2) };
      world.shortLists = lists;
      lines.push(`${step} a list comes short: ${JSON.stringify(lists)}`);
    }
    const who = lag > 0 ? writer : luck.between(0, 4);
    const device = devices[who % 2] as Device;
    if (who === 4) {
      const what = luck.pick(Object.keys(onSite));
      lines.push(`${step} the site: ${what} (${count + 1})`);
      await onSite[what]?.();
    } else {
      device.connection = luck.once(2) ? 'good' : luck.pick(connections);
      const steps = Object.keys(onDevice);
      // A device that forgets what it has just sent cannot know it before BGG's lists show it.
      const what = luck.pick(lag > 0 ? steps.filter(each => !/backup|phone/.test(each)) : steps);
      const { username } = device.store.getState().collectionBGG;
      lines.push(
        `${step} device ${who % 2}: ${what} (${device.connection}, ${username}, minute ${minutes}, ${count + 1})`,
      );
      await onDevice[what]?.(device);
      await allSent();
    }
    if (lag > 0) lag--;
    if (lag === 0) startLag(world, 0);
  }
  startLag(world, 0);
  world.shortLists = null;
  return { lines, truth };
}

export const has = (text: string, word: string) => new RegExp(`\\b${word}\\b`).test(text);

const anyStatuses = (luck: Chance) => {
  const chosen = luck.some(collectionStatuses, luck.between(1, 2));
  return eachStatus(status => chosen.includes(status));
};
