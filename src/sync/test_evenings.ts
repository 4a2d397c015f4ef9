import { eachStatus } from '#/models/edit_collection';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { newPerson } from '#/modules/new_player';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { chance } from '#/services/demo/chance';
import { isWinnerOpen } from '#/statistics/standings';
import { PlaysNewState } from '#/store/new_play';
import { performDownloadBGG } from '#/sync/import_bgg';
import { startSendingChanges } from '#/sync/start_sending';
import { bringInStep, pass, startClock, yes } from '#/sync/test_stories';
import { connections, type Device, signIn } from '#/sync/test_two_devices';
import { allSent } from '#/sync/test_uploads';
import { inOneLine } from '#/sync/texts';
import { performUploadBGG } from '#/sync/upload_bgg';
import type { Account, Play } from '../../fake_bgg/accounts';
import { startLag } from '../../fake_bgg/lag';
import { newId, type World } from '../../fake_bgg/world';

const STEPS = 40;

/** A play as it was left, and who has changed it since both phones were in step. */
type Left = { text: string; hand: Device | 'both' | null };

const write = (
  facts: readonly unknown[],
  players: readonly (readonly [name: string, score: unknown, win: boolean | null])[],
) =>
  [
    ...facts,
    ...players.map(([name, score, win]) => `${name} ${score ?? ''}${win ? ' won' : ''}`).sort(),
  ].join(' | ');

const writeOwn = ({ game, playDate, length, notes, players }: PlayState): string =>
  write(
    [game.bggId, playDate.slice(0, 10), length ?? 0, inOneLine(notes ?? '')],
    players.map(({ player, score, winner }) => [player.name, score, winner]),
  );

const writeListed = ({ gameId, date, length, comments, players }: Play): string =>
  write(
    [gameId, date, length, inOneLine(comments)],
    players.map(({ name, score, win }) => [name, score, win]),
  );

/**
 * Evenings at real tables: plays have no colours or seats and often no points, and the same people play the same game
 * several times. Two phones write on, with bad connections, and are in step now and then. In between, each play is in
 * one hand, so it has to stand everywhere as it was left.
 *
 * BGG's forms make two things impossible, and the evenings do without them:
 * - to tell two like plays of one day apart that came from two phones without an answer. So each phone has a game of its
 *   own for new plays.
 * - to know who is who without BGG usernames if nothing was noted. So nobody new takes the place of another while one
 *   phone has an old log.
 */
export async function tellEvenings(
  run: number,
  world: World,
  account: Account,
  devices: readonly Device[],
): Promise<void> {
  const luck = chance(run);
  const lines: string[] = [];
  const left: Left[] = [];
  /** A phone with the log of an older version, which noted nothing. It is not used until both are in step again. */
  let old: Device | undefined;
  /** How long BGG's lists still show what stood before. Only one phone writes meanwhile. */
  let lag = 0;
  let writer = 0;
  let count = 0;

  /** People whom an older version has renamed or merged on one phone only. */
  const sameAs = new Map<string, string>();
  /** Of them, those who had only another name. A merged one may have been too rarely there to be sure. */
  const renamed: [was: string, is: string][] = [];
  const oneNameOf = (name: string): string => {
    const other = sameAs.get(name);
    return other === undefined ? name : oneNameOf(other);
  };
  /** The text of a play as it is on every phone. */
  const common = (text: string): string => {
    const parts = text.split(' | ');
    const players = parts.slice(4).map(part => part.replace(/^\S+/, oneNameOf));
    return [...parts.slice(0, 4), ...players.sort()].join(' | ');
  };

  const check = (isRight: boolean, problem: string) => {
    if (!isRight) throw new Error(`${problem}\n${lines.join('\n')}`);
  };

  async function compare(): Promise<void> {
    const expected = left.map(({ text }) => common(text)).sort();
    const logs = await Promise.all(devices.map(device => PlaysModule.getAllPlays(device)));
    const sides = [account.plays.map(writeListed), ...logs.map(plays => plays.map(writeOwn))];
    for (const [index, side] of sides.entries()) {
      const name = index === 0 ? 'BGG' : `Phone ${index - 1}`;
      const list = (texts: readonly string[]) => texts.map(text => `\n  ${text}`).join('');
      const texts = side.map(common).sort();
      check(
        texts.join() === expected.join(),
        `${name} has${list(texts)}\nand not${list(expected)}`,
      );
    }
  }

  async function exchange(): Promise<void> {
    lines.push('both phones are in step');
    for (const device of [...devices, ...devices]) {
      pass(70);
      await bringInStep(device);
    }
    await compare();
    for (const device of devices) {
      const names = new Set((await getPeople(device)).map(({ name }) => name));
      const torn = renamed.find(([was, is]) => names.has(was) && names.has(is));
      check(!torn, `${torn} came apart`);
    }
    for (const play of left) play.hand = null;
    old = luck.once(3) ? luck.pick(devices) : undefined;
    if (!old) return;
    lines.push(`phone ${devices.indexOf(old)} has the log of an older version`);
    const noted = await old.repository.bggChangesService.getChanges('play');
    await old.repository.bggChangesService.forgetChanges([...noted.values()].map(({ id }) => id));
    if (luck.once(2)) await renameOrMerge(old);
  }

  /** As older versions did it, without a note. */
  async function renameOrMerge({ repository: { playersService, playsService } }: Device) {
    const friends = (await playersService.getPlayers()).filter(({ name }) => /^P/.test(name));
    const [one, other] = luck.some(friends, 2);
    if (!one || !other) return;
    const name = `P${++count}`;
    const playsOf = ({ id }: { id: number }) => playsService.getPlayIdsByPlayer(id, null, null);
    const plays = new Set(await playsOf(one));
    const isTogether = (await playsOf(other)).some(id => plays.has(id));
    const [was, is] = isTogether || luck.once(2) ? [one.name, name] : [other.name, one.name];
    lines.push(`${was} is ${is} there`);
    if (is === name) {
      renamed.push([was, is]);
      await playersService.updatePlayer({ ...one, name });
    } else await playersService.mergePlayers(other.id, one.id);
    if (oneNameOf(was) !== oneNameOf(is)) sameAs.set(oneNameOf(is), oneNameOf(was));
  }

  const isLike = (play: Left, text: string) => common(play.text) === common(text);

  /** A play that no other phone has changed since both were in step. */
  async function take(device: Device): Promise<{ known: Left; play: PlayState } | null> {
    const isFree = ({ text }: Left) =>
      left.every(play => !isLike(play, text) || play.hand === null || play.hand === device);
    const free = left.filter(isFree);
    if (free.length === 0) return null;
    const known = luck.pick(free);
    // Plays that are alike stay in one hand.
    for (const play of left) if (isLike(play, known.text)) play.hand = device;
    const play = (await PlaysModule.getAllPlays(device)).find(each =>
      isLike(known, writeOwn(each)),
    );
    if (!play) throw new Error(`${known.text} is not here\n${lines.join('\n')}`);
    return { known, play };
  }

  /** Two people enter different things, and neither phone has what the other one has sent. */
  async function changeTogether(): Promise<void> {
    const isFree = ({ text }: Left) => left.every(play => !isLike(play, text) || !play.hand);
    const free = left.filter(isFree);
    if (free.length === 0) return;
    const known = luck.pick(free);
    for (const play of left) if (isLike(play, known.text)) play.hand = 'both';
    const logs = await Promise.all(devices.map(device => PlaysModule.getAllPlays(device)));
    const first = logs[0]?.find(play => isLike(known, writeOwn(play)));
    if (!first) throw new Error(`${known.text} is not here\n${lines.join('\n')}`);
    const edits = luck.some(luck.once(2) ? partsOfNotes(first) : partsOf(first), 2);
    for (const [index, device] of devices.entries()) {
      const play = logs[index]?.find(({ bggPlayId }) => bggPlayId === first.bggPlayId) ?? first;
      const edit = edits[index] ?? (same => same);
      device.connection = luck.once(2) ? 'good' : luck.pick(connections);
      lines.push(`  phone ${index} (${device.connection}): ${writeOwn(edit(play))}`);
      await PlaysModule.update(device, play, tx => store(tx, edit(play)));
      await allSent();
    }
    const both = edits.reduce((play, edit) => edit(play), first);
    // Whoever was the winner by points may have lost by those from the other phone: then the application asks again.
    const winnersIn = ({ players }: PlayState) => players.map(({ winner }) => !!winner).join();
    const isOpen = edits
      .map(edit => edit(first))
      .filter(play => winnersIn(play) === winnersIn(both))
      .every(play => isWinnerOpen(play, both));
    const players = both.players.map(result => (isOpen ? { ...result, winner: null } : result));
    known.text = writeOwn({ ...both, players });
  }

  /** What somebody can enter: a score, who has won, the length, a comment. */
  function partsOf(play: PlayState): readonly ((play: PlayState) => PlayState)[] {
    const { players } = play;
    const isSame = (one: PlayerState) => (other: PlayerState) =>
      oneNameOf(one.name) === oneNameOf(other.name);
    const [hasWon, length] = [isSame(luck.pick(players).player), ++count];
    const enter =
      (result: (player: PlayerState) => Partial<PlayersPlaysState>) => (play: PlayState) => ({
        ...play,
        players: play.players.map(each => ({ ...each, ...result(each.player) })),
      });
    return [
      ...players.map(({ player }) => {
        const [isMeant, score] = [isSame(player), ++count];
        return enter(each => (isMeant(each) ? { score } : {}));
      }),
      enter(player => ({ winner: hasWon(player) })),
      play => ({ ...play, length }),
      ...partsOfNotes(play),
    ];
  }

  const wordsOf = (notes: string | null) => (notes ?? '').split(/\s+/).filter(Boolean);

  /** Goes on writing; takes out a word, corrects another one, or begins with something else. */
  function partsOfNotes({ notes }: PlayState): readonly ((play: PlayState) => PlayState)[] {
    const [gone, wrong] = luck.some(wordsOf(notes), 2);
    const [last, first, right] = [`w${++count}`, `w${++count}`, `w${++count}`];
    const edits: ((words: readonly string[]) => readonly string[])[] = [now => [...now, last]];
    if (gone)
      edits.push(
        now => now.filter(word => word !== gone),
        now => [first, ...now],
      );
    if (wrong) edits.push(now => now.map(word => (word === wrong ? right : word)));
    return edits.map(edit => play => ({ ...play, notes: edit(wordsOf(play.notes)).join('\n') }));
  }

  async function store(tx: Device['repository'], play: PlayState): Promise<void> {
    const { id, length, notes, players } = play;
    await tx.importService.updatePlays([[id, { length: length ?? 0, notes }]]);
    await tx.importService.updateResults(
      players.map(({ id, score, winner }) => [
        id ?? 0,
        { score, winner: winner === null ? null : Number(winner) },
      ]),
    );
  }

  async function change(
    device: Device,
    edit: (play: PlayState, tx: Device['repository']) => Promise<unknown>,
  ): Promise<void> {
    const taken = await take(device);
    if (!taken) return;
    const { known, play } = taken;
    const now = await PlaysModule.update(device, play, tx => edit(play, tx));
    if (now) known.text = writeOwn(now);
  }

  const getPeople = async ({ repository }: Device) =>
    (await repository.playersService.getPlayers()).map(PlayerState.fromRepository);
  const newFriend = ({ playersService }: Device['repository']) =>
    playersService.addPlayer(newPerson(`P${++count}`, null, []));
  const setResult = (tx: Device['repository'], { id }: PlayersPlaysState, won: boolean) =>
    tx.playsService.updatePlayerPlayScoreAndWinner(id ?? 0, ++count, won);

  const steps: Record<string, (device: Device) => Promise<unknown>> = {
    async 'logs a play'(device) {
      const people = (await getPeople(device)).filter(({ name }) => /^(Ana|Bo|Cleo)$/.test(name));
      const bggId = devices.indexOf(device) + 1;
      const game = (await device.repository.gamesService.getGameByBGGId(bggId)) as never;
      const players = luck.once(2) ? people.slice(0, 2) : luck.some(people, 2);
      const play = await PlaysModule.save(device, { ...PlaysNewState.init(), game, players });
      check(play !== null, 'The play was not saved');
      if (play) left.push({ text: writeOwn(play), hand: device });
    },
    'enters a result': device =>
      change(device, async ({ players }, tx) => {
        // An old log that names a winner is believed if BGG names none.
        const winner = old || luck.once(2) ? luck.pick(players) : null;
        for (const result of players) await setResult(tx, result, result === winner);
      }),
    'corrects a score': device =>
      change(device, ({ players }, tx) => {
        const result = luck.pick(players);
        return setResult(tx, result, result.winner ?? false);
      }),
    async 'puts a new friend in the place of somebody'(device) {
      if (old) return;
      await change(device, async ({ id: playId }, tx) => {
        const playerId = await newFriend(tx);
        const row = luck.pick(await tx.playsService.getPlayerByPlayId(playId));
        if (luck.once(2)) return tx.playsService.updatePlayerPlay({ ...row, playerId });
        await tx.playsService.deletePlayersPlaysById(row.id);
        return tx.playsService.addPlayerPlay({ ...row, id: null, playerId });
      });
    },
    'adds a new friend': device =>
      change(device, async ({ id: playId }, tx) => {
        const playerId = await newFriend(tx);
        // Beside a newcomer, an old log does not tell who has another name.
        if (old) renamed.length = 0;
        return tx.playsService.addPlayerPlay({ playId, playerId });
      }),
    'comments a play': device =>
      change(device, ({ id, notes }, tx) =>
        tx.playsService.updatePlayNotes(id, `${notes ?? ''}\nw${++count}`.trim()),
      ),
    'notes the length': device =>
      change(device, ({ id }, tx) => tx.playsService.updatePlayLength(id, ++count)),
    async 'deletes a play'(device) {
      const taken = luck.once(2) ? await take(device) : null;
      if (!taken) return;
      left.splice(left.indexOf(taken.known), 1);
      await PlaysModule.delete(device, taken.play);
    },
    async 'enters something into a play, and so does the other phone'() {
      if (!old && lag === 0) await changeTogether();
    },
    imports: device => performDownloadBGG(device),
    uploads: device => performUploadBGG(device, yes),
    'is started anew': async device => startSendingChanges(device),
  };

  const seat = { username: '', color: '', position: '', score: '', win: false, rating: '' };
  const listed = (gameId: number): Play => ({
    ...{ id: newId(world), gameId, date: '2026-01-05', quantity: 1, length: 0, location: '' },
    ...{ comments: '', incomplete: false, nowinstats: false },
    players: ['Ana', 'Bo', 'Cleo'].map(name => ({ ...seat, name, isNew: false })),
  });
  startClock();
  startLag(world, 0);
  world.shortLists = null;
  account.plays = [1, 2].map(listed);
  account.collection = [1, 2].map(gameId => ({
    ...{ collid: newId(world), gameId, flags: eachStatus(status => status === 'own') },
    ...{ wishlistpriority: null, rating: null, comment: '', lastmodified: '2026-01-01 12:00:00' },
  }));
  left.push(...account.plays.map(play => ({ text: writeListed(play), hand: null })));
  for (const device of devices) {
    signIn(device, account.username);
    await device.repository.backupService.restoreBackup(testBackup({}));
  }
  await exchange();

  for (let step = 0; step < STEPS; step++) {
    pass(luck.pick(lag > 0 ? [0, 1, 2] : [0, 1, 5, 12, 20]));
    if (lag === 0 && luck.once(8)) {
      await exchange();
      continue;
    }
    if (lag === 0 && luck.once(10)) {
      lag = 3;
      writer = luck.between(0, 1);
      startLag(world, Number.POSITIVE_INFINITY);
      lines.push('the lists of BGG lag behind');
    }
    const index = old ? 1 - devices.indexOf(old) : lag > 0 ? writer : luck.between(0, 1);
    const device = devices[index] as Device;
    device.connection = luck.once(2) ? 'good' : luck.pick(connections);
    const what = luck.pick(Object.keys(steps));
    lines.push(`${step} phone ${index}: ${what} (${device.connection}, ${count + 1})`);
    await steps[what]?.(device);
    await allSent();
    if (lag > 0 && --lag === 0) startLag(world, 0);
  }
  startLag(world, 0);
  await exchange();
}
