/*
 * Runs imports with `performDownloadBGG` against a fake BGG and compares the resulting log with
 * the account it was read from. The account `demo` is a live object: a test edits it in place, and
 * the next import or upload works on the edited state. `app` is the device side, with its own
 * repository, progress and BGG client. A typical test prepares one or both sides, imports, reads
 * the log through `readLog` or `getLog`, and often imports again, because a second run must not
 * undo or repeat what the first one did.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { eventually } from '#/async/test_eventually';
import { getQuantityPlays } from '#/extensions/list';
import { GameState } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import { BoardgameModule } from '#/modules/boardgame_module';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { saveLocation } from '#/modules/locations';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { Database } from '#/services/database/database';
import { PlaysNewState } from '#/store/new_play';
import { performDownloadBGG } from '#/sync/import_bgg';
import { allSent } from '#/sync/test_uploads';
import type { Account } from '../../fake_bgg/accounts';
import { bggForTests } from '../../fake_bgg/test_bgg';
import { newId } from '../../fake_bgg/world';

const service = await bggForTests();
let demo: Account;
let app: TestServices;

// The tables of `test.each` are built before this hook has run, so their functions may touch
// `demo` and `app` only when called inside a test.
beforeEach(async () => {
  demo = service.bgg.world.accounts[0] as Account;
  app = await testServices(service.newClient);
});

/** The note of an import is a new one each time. */
const getLog = async () => ({
  ...(await app.repository.backupService.getBackup()),
  bggNotes: [],
});

/** The log without what differs from one import to the next. */
async function readLog() {
  const plays = await PlaysModule.getAllPlays(app);
  // Hidden games have to be included: a game that was played but isn't in the collection is stored
  // with `visible` 0.
  const games = await app.repository.gamesService.getGames({ onlyVisible: false });
  // Plays take the shape that the fake account uses, so both sides can be compared directly: a
  // `score` of null becomes an empty text, 46 becomes '46', and the time of day is cut off the
  // date. Games are sorted by rising BGG id, plays by falling play id.
  return {
    games: games
      .map(({ id: _, addedDate: __, ...game }) => game)
      .sort((a, b) => (a.bggId ?? 0) - (b.bggId ?? 0)),
    plays: plays
      .map(play => ({
        bggPlayId: play.bggPlayId,
        date: play.playDate.slice(0, 10),
        gameId: play.game.bggId,
        quantity: play.quantity,
        length: play.length,
        comments: play.notes,
        location: play.location?.name ?? '',
        players: play.players.map(({ player, score, winner, color, seatOrder }) => ({
          name: player.isAnonymous ? 'Anonymous player' : player.isAutoma ? 'AUTOMA' : player.name,
          username: player.bggUsername ?? '',
          color,
          position: String(seatOrder),
          score: score === null ? '' : String(score),
          win: winner,
        })),
      }))
      .sort((a, b) => (b.bggPlayId ?? 0) - (a.bggPlayId ?? 0)),
  };
}

test('the first import brings everything, the second one changes nothing', async () => {
  const shown = new Set<string>();
  // Each state is stored as text in a set, so repeated notifications with the same content count
  // once. The size therefore tells how many different states the user could have seen.
  app.progress.subscribe(() => shown.add(JSON.stringify(app.progress.progress)));
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(shown.size).toBeGreaterThan(8);

  const { games, plays } = await readLog();
  // Games come from two sources, the collection and the plays. A game found in both must be stored
  // once, hence the set around the two lists of ids below.
  const played = new Set(demo.plays.map(({ gameId }) => gameId));
  const entries = new Map(demo.collection.map(item => [item.gameId, item]));
  expect(games.map(({ bggId }) => bggId)).toEqual(
    [...new Set([...entries.keys(), ...played])].sort((a, b) => a - b),
  );
  // `visible` is 1 exactly for games with an entry in the collection. `copies` counts those
  // entries, but a game without one still has 1, not 0.
  for (const game of games) {
    const onBgg = service.bgg.world.games.get(game.bggId ?? 0);
    const item = entries.get(game.bggId ?? 0);
    expect(game).toMatchObject({
      name: onBgg?.name,
      designers: onBgg?.designers.map(({ name }) => name).join(', '),
      visible: Number(item !== undefined),
      copies: demo.collection.filter(({ gameId }) => gameId === game.bggId).length || 1,
    });
    // `entries` keeps just the last entry of a game that is listed several times, so it can't tell
    // which copy's status the import should have taken over.
    if (!item || game.copies > 1) continue;
    // BGG's flags are booleans and the log stores numbers: `own: true` is expected as `own: 1`. A
    // missing rating is stored as 0.
    expect(game).toMatchObject({
      ...Object.fromEntries(Object.entries(item.flags).map(([name, is]) => [name, Number(is)])),
      bggCollId: item.collid,
      myRating: item.rating ?? 0,
      notes: item.comment,
    });
  }

  // Some values change on the way in: a play without a date gets 1970-01-01, and a score with a
  // decimal point is left empty. `rating` and `isNew` are taken out because `readLog` doesn't
  // return them. The order of `demo.plays` is kept, so it has to run from the highest id to the
  // lowest, as `readLog` sorts.
  expect(plays).toEqual(
    demo.plays.map(play => ({
      bggPlayId: play.id,
      date: play.date === '0000-00-00' ? '1970-01-01' : play.date,
      gameId: play.gameId,
      quantity: play.quantity,
      length: play.length,
      comments: play.comments,
      location: play.location,
      players: play.players
        .map(({ rating: _, isNew: __, ...player }) => ({
          ...player,
          score: player.score.includes('.') ? '' : player.score,
        }))
        .sort((a, b) => a.position.localeCompare(b.position)),
    })),
  );

  // The last play of a day comes first.
  const shownPlays = await PlaysModule.getAllPlays(app);
  // Here the order of `getAllPlays` itself is tested, without the sorting of `readLog`: the latest
  // date first and, within a day, the higher BGG id first.
  expect(shownPlays.map(({ bggPlayId }) => bggPlayId)).toEqual(
    demo.plays.toSorted((a, b) => b.date.localeCompare(a.date) || b.id - a.id).map(({ id }) => id),
  );

  // No question was answered here. `recogniseOwner` found no owner on the device and chose the
  // imported player whose user name is that of the account.
  expect(await app.repository.playersService.getPlayerMe()).toMatchObject({ bggUsername: 'demo' });

  // The backup also holds the local ids that `readLog` drops, so a second import that deleted rows
  // and created them anew would be noticed.
  const log = await getLog();
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await getLog()).toEqual(log);
});

const azul = { name: 'Azul', addedDate: '2024-01-01 00:00:00' };

test.each<[string, () => Promise<unknown>]>([
  ['that came from there', async () => {}],
  [
    'whose players have other names here',
    async () => {
      // With new names and no user names, the players no longer match those on BGG by either. The
      // play must be recognised all the same.
      const { playersService } = app.repository;
      for (const player of await playersService.getPlayers()) {
        await playersService.updatePlayer({
          ...player,
          name: `${player.name} W.`,
          bggUsername: null,
        });
      }
    },
  ],
  [
    'that was sent from here a moment ago',
    async () => {
      const [game] = await app.repository.gamesService.getGames();
      await PlaysModule.save(app, { ...PlaysNewState.init(), game: game as never });
      // The upload has to be finished before the test goes on, or the new play wouldn't be in
      // `demo.plays` yet.
      await allSent();
    },
  ],
])(
  'a play %s is the same one after it left BGG and another device has sent it again',
  async (_, prepare) => {
    await performDownloadBGG(app);
    await prepare();
    // The highest id is chosen so that, in the last case, it is the play that was just uploaded.
    const [play] = demo.plays.toSorted((a, b) => b.id - a.id);
    if (!play) throw new Error('The stand-in has no plays');
    const before = await app.repository.playsService.getAllPlays();
    const { id } = before.find(({ bggPlayId }) => bggPlayId === play.id) ?? {};
    // Swapping the id in place leaves the content as it was. For an import this looks as if the
    // old play had gone and an equal one had been sent under a new id.
    play.id = newId(service.bgg.world);

    expect(await performDownloadBGG(app)).toBe('completed');
    const after = await app.repository.playsService.getAllPlays();
    expect(after).toHaveLength(before.length);
    // The local row must survive and take the new BGG id. An equal count alone would also fit one
    // play deleted and another added.
    expect(after.find(({ bggPlayId }) => bggPlayId === play.id)).toMatchObject({ id });
  },
);

test('an import that brings players without a name has no question about them', async () => {
  const nobody = { name: '', username: '', score: '', win: false, color: '', position: '' };
  const play = demo.plays.find(({ players }) => players.length > 0);
  const seat = { rating: '', isNew: false, ...nobody };
  // Two of the three seats have neither name nor user name, the middle one has the user name
  // 'hanna'. The spreads make separate objects. Only the two become anonymous players, as the last
  // expectation shows.
  play?.players.push({ ...seat }, { ...seat, username: 'hanna' }, { ...seat });
  const usesBgg = vi.fn(async () => null);
  // The second round matters too: by then the nameless players are stored here, and meeting them
  // again must not raise the question either.
  for (let i = 0; i < 2; i++) await performDownloadBGG(app, { usesBgg });
  expect(usesBgg).not.toHaveBeenCalled();
  const own = (await PlaysModule.getAllPlays(app)).find(({ bggPlayId }) => bggPlayId === play?.id);
  expect(own?.players).toHaveLength(play?.players.length ?? 0);
  expect(own?.players.filter(({ player }) => player.isAnonymous)).toHaveLength(2);
});

test('what BGG no longer describes is left out, and counted', async () => {
  const entries = new Set(demo.collection.map(({ gameId }) => gameId));
  // Two kinds of game are needed: one known only from plays, and one that is in the collection and
  // was played as well.
  const onlyPlayed = demo.plays.find(({ gameId }) => !entries.has(gameId))?.gameId ?? 0;
  const owned = demo.plays.find(({ gameId }) => entries.has(gameId))?.gameId ?? 0;
  const isGone = (id: number) => [onlyPlayed, owned].includes(id);
  const load = app.bgg.getBoardGames;
  // The real method still answers, but is not asked for the two games, so they are absent from its
  // result without any error. It was kept in `load` before the spy replaced it, and needs
  // `app.bgg` as its `this`.
  vi.spyOn(app.bgg, 'getBoardGames').mockImplementation((ids, options) =>
    load.call(
      app.bgg,
      ids.filter(id => !isGone(id)),
      options,
    ),
  );
  const plays = demo.plays.filter(({ gameId }) => isGone(gameId));

  expect(await performDownloadBGG(app)).toBe('completed');
  expect((await getLog()).plays).toHaveLength(demo.plays.length - plays.length);
  // Two games are absent, yet the message says one: `tellLeftOut` counts missing games among the
  // collection's entries, and the game that was only played shows up through its plays alone.
  expect(app.progress.progress.subtitle).toContain(`1 game, ${getQuantityPlays(plays)} plays`);
});

test('a game that was deleted here, and that BGG still lists, is not missed', async () => {
  expect(await performDownloadBGG(app)).toBe('completed');
  const played = new Set(demo.plays.map(({ gameId }) => gameId));
  // A game without plays is needed, since a play on BGG would be a second reason to bring the game
  // back.
  const unplayed = demo.collection.find(({ gameId }) => !played.has(gameId))?.gameId ?? 0;
  const game = await app.repository.gamesService.getGameByBGGId(unplayed);
  service.bgg.lag();
  await BoardgameModule.delete(app, GameState.fromRepository(game as never));

  expect(await performDownloadBGG(app)).toBe('completed');
  // `tellLeftOut` reports each entry whose game isn't stored. The entry of the deleted game must
  // have been removed by `leaveOutDeletedEntries` before that, or it would be counted here.
  expect(app.progress.progress.subtitle).toBe('');
});

test.each([
  ['is the player of the account', true, 1],
  ['is somebody else', false, 2],
  ['was not asked', null, 0],
])('whoever has said who they are before the first import %s', async (_, answer, people) => {
  // The owner is known here but has no BGG user name, so the import has to ask whether the account
  // belongs to them.
  await app.repository.backupService.restoreBackup(
    testBackup({ players: [{ name: 'Me', me: 1 }] }),
  );
  const questions: string[] = [];
  const isMe = async (question: string) => {
    questions.push(question);
    return answer;
  };
  const imported = await performDownloadBGG(app, { isMe });
  expect(imported).toBe(answer === null ? 'declined' : 'completed');
  const players = await app.repository.playersService.getPlayers();
  const mine = players.filter(({ me, bggUsername }) => me === 1 || bggUsername === 'demo');
  // After a yes, 'Me' and 'demo' are one player; after a no, they are two. Without an answer
  // nothing is imported and 'Me' stays alone, which is why 0 turns into 1.
  expect(mine).toHaveLength(people || 1);
  // `isMe` is not passed this time, and its default gives no answer, which would decline the
  // import. Completing it shows that the earlier answer was kept.
  if (answer !== null) expect(await performDownloadBGG(app)).toBe('completed');
  expect(questions).toEqual([expect.stringMatching(/Me.*demo/)]);
});

test('the collection on BGG changes what is here', async () => {
  // Each row is one case, told apart by its ids: 2 and 3 are doubles of one game, 4 was linked to
  // a BGG entry while 5 was not, and 6 has no BGG game at all. All share one name.
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { ...azul, id: 1, bggId: 1, bggCollId: 1_001_249, own: 0 },
        { ...azul, id: 2, bggId: 2, visible: 0, notes: 'met at a friend’s' },
        { ...azul, id: 3, bggId: 2, visible: 1, tags: 'quick' },
        { ...azul, id: 4, bggId: 310, bggCollId: 77 },
        { ...azul, id: 5, bggId: 311, own: 1 },
        { ...azul, id: 6, bggId: 0, visible: 0 },
        { ...azul, id: 7, bggId: 5, own: 1, wanttoplay: 1, myRating: 9 },
      ],
      plays: [{ playDate: '2024-03-07', gameId: 2 }],
    }),
  );
  const blank = { own: false, fortrade: false, wanttoplay: false };
  // Empties an entry for the last row below, which must keep its own status and its rating of 9
  // instead of taking over the blanks.
  Object.assign(demo.collection[4] as object, { flags: blank, rating: null, comment: '' });
  await performDownloadBGG(app);

  const { gamesService, playsService } = app.repository;
  // Seven ids are asked for, but six rows are expected: game 2 must be gone, merged into game 3.
  const games = await gamesService.getGamesByIds([1, 2, 3, 4, 5, 6, 7]);
  expect(games).toMatchObject([
    // Linked with its second copy, whose status counts.
    { id: 1, own: 1, copies: 2, bggCollId: 1_001_249 },
    // The one that the user sees took over from its hidden double.
    {
      id: 3,
      own: 1,
      visible: 1,
      tags: 'quick',
      notes: expect.stringContaining('met at a friend’s'),
      bggCollId: 1_001_001,
    },
    // Sold; BGG had it once.
    { id: 4, visible: 0 },
    // BGG never had it.
    { id: 5, visible: 1, own: 1 },
    { id: 6, visible: 1 },
    // An upload that broke off left an empty entry on BGG.
    { id: 7, own: 1, wanttoplay: 1, myRating: 9 },
  ]);
  // The play was stored with game 2 and has to move along to the row that remained.
  expect(await playsService.getPlayById(1)).toMatchObject({ gameId: 3 });
});

test('a known play gets what was changed on BGG, also who played, where and when', async () => {
  await performDownloadBGG(app);
  const [row] = await app.repository.playsService.getAllPlays();
  const play = demo.plays.find(({ id }) => id === row?.bggPlayId);
  // The first player is taken out and put back at the end under another name and without a user
  // name, so the seat now belongs to a different person with the same score.
  const [replaced, ...others] = play?.players ?? [];
  Object.assign(play as object, {
    quantity: 3,
    length: 12,
    comments: 'Again!',
    nowinstats: true,
    date: '2001-01-01',
    location: 'Elsewhere',
    players: [...others, { ...replaced, name: 'Max', username: '' }],
  });
  await performDownloadBGG(app);
  const changed = await PlaysModule.getPlaysById(app, row?.id ?? 0);
  expect(changed).toMatchObject({
    playDate: expect.stringMatching(/^2001-01-01 /),
    location: { name: 'Elsewhere' },
    quantity: 3,
    length: 12,
    notes: 'Again!',
    noInStats: true,
  });
  const players = changed?.players.map(({ player, score }) => [player.name, String(score ?? '')]);
  expect(players).toHaveLength(others.length + 1);
  expect(players).toContainEqual(['Max', replaced?.score]);
  // Whoever was replaced leaves the play, not the list of players.
  const people = await app.repository.playersService.getPlayers();
  expect(people.map(({ name }) => name)).toContain(replaced?.name);
});

test('BGG has what was changed here as well as there, and texts that no field here can hold', async () => {
  const [known] = demo.plays;
  const [player, other] = known?.players ?? [];
  if (!known || !player || !other) throw new Error('No play');
  // None of these texts fits the fields here. They must still be on BGG after the play has been
  // uploaded again. The '+46' of the other player, in contrast, can be read as the number 46.
  Object.assign(player, { score: '7+3', position: 'good', rating: '8', isNew: true });
  Object.assign(other, { score: '+46' });
  await performDownloadBGG(app);
  const rows = await app.repository.playsService.getAllPlays();
  const row = rows.find(({ bggPlayId }) => bggPlayId === known.id);
  // Changed on BGG after the import, so the log still has the old place and length. An upload
  // built from the log alone would overwrite both.
  Object.assign(known, { location: 'Club', length: 75 });
  // A copy is needed because `known` belongs to the live account and may change with the upload.
  const expected = structuredClone(known);
  // Drops the requests of the import, so that the list checked below holds just those of the
  // upload.
  service.bgg.requests.length = 0;

  await PlaysModule.update(app, { id: row?.id ?? 0 }, tx =>
    tx.playsService.updatePlayNotes(row?.id ?? 0, 'Close!'),
  );

  // The upload runs after `update` has returned, hence the waiting. Only the comment may differ
  // from BGG's latest version: 'Club', 75 and '7+3' have to stay.
  await eventually(() =>
    expect(demo.plays.find(({ id }) => id === known.id)).toEqual({
      ...expected,
      comments: 'Close!',
    }),
  );
  // The order counts: the play is read from BGG before it is written, which is how the changes
  // made there can be kept.
  expect(service.bgg.requests.map(({ path }) => path)).toEqual([
    '/xmlapi2/plays',
    '/login/api/v1',
    '/geekplay.php',
  ]);
  const { players } = (await PlaysModule.getPlaysById(app, row?.id ?? 0)) ?? {};
  expect(players).toContainEqual(expect.objectContaining({ score: 46 }));
});

test('plays that are logged on BGG while its pages are read come along', async () => {
  const load = app.bgg.userPlays;
  const logged = { ...(demo.plays[0] as Account['plays'][number]), id: 99_000_000 };
  vi.spyOn(app.bgg, 'userPlays').mockImplementation(async (...asked) => {
    const answer = await load.apply(app.bgg, asked);
    // Added after the answer was made, so the page just read lacks the new play, while the plays
    // on later pages have moved down by one. The check keeps it from being added again with each
    // page.
    if (!demo.plays.includes(logged)) demo.plays.unshift(logged);
    return answer;
  });
  expect(await performDownloadBGG(app)).toBe('completed');
  expect((await getLog()).plays).toHaveLength(demo.plays.length);
});

test('wherever an import breaks off, the log is whole and the next one completes it', async () => {
  await performDownloadBGG(app, { of: 'nora' });
  const complete = await readLog();
  const transaction = Database.prototype.transaction;

  // `writes` is the number of transactions that succeed before the break: 1, then 3, then 5. The
  // loop has no limit of its own and ends when an import gets through with that many.
  for (let writes = 1; ; writes += 2) {
    app = await testServices(service.newClient);
    await getLog();
    let left = writes;
    const closedPage = vi.spyOn(Database.prototype, 'transaction');
    // With `writes` at 1, the first call lowers `left` to 0 and goes through, the second lowers it
    // to -1 and is rejected, as are the later ones. A `function` is used because the real method
    // needs the database as its `this`.
    closedPage.mockImplementation(function (this: Database, work) {
      left--;
      return left < 0
        ? Promise.reject(new Error('closed'))
        : (transaction.call(this, work) as never);
    });
    const result = await performDownloadBGG(app, { of: 'nora' });
    // The real method must be back before the log is read and the next import starts, or these
    // would be cut off as well.
    closedPage.mockRestore();
    if (result === 'completed') break;

    // Plays may still be absent after a break, but each one that is there has to be complete,
    // including its players and its place.
    for (const play of (await readLog()).plays) {
      expect(play).toEqual(complete.plays.find(({ bggPlayId }) => bggPlayId === play.bggPlayId));
    }
    expect(await performDownloadBGG(app, { of: 'nora' })).toBe('completed');
    expect(await readLog()).toEqual(complete);
  }
});

test('a place is the same, however BGG writes it', async () => {
  // The place exists here in capitals before the import. BGG's spelling must neither add a second
  // place nor change the name.
  const name = demo.plays.find(({ location }) => location)?.location.toUpperCase();
  await app.repository.backupService.restoreBackup(testBackup({ locations: [{ name }] }));
  await performDownloadBGG(app);
  const { locationsService, playsService } = app.repository;
  const getPlaces = () => locationsService.getLocations();
  const places = await getPlaces();
  expect(places.filter(each => each.name.toUpperCase() === name)).toMatchObject([{ name }]);

  // Also under another name, or when two have become one.
  const [first, second] = places.map(LocationState.fromRepository);
  if (!first || !second) throw new Error('There are too few places');
  await saveLocation(app, { ...first, name: 'Attic flat' });
  // Differs from the first place in case alone, so saving it makes the two places one.
  await saveLocation(app, { ...second, name: 'attic flat' });
  // With the plays gone, the next import has to find their places again, from BGG's names, which
  // no longer match any name of the two here.
  for (const { id } of await playsService.getAllPlays()) await playsService.deletePlayById(id);
  await performDownloadBGG(app);
  // The two old names must not come back: the merged place stands for both, and the others are
  // unchanged.
  expect((await getPlaces()).map(place => place.name).sort()).toEqual(
    ['Attic flat', ...places.slice(2).map(place => place.name)].sort(),
  );
});

test('plays that BGG counts and never lists keep no others away, and the user hears of them', async () => {
  demo.unlistedPlays = 2;
  expect(await performDownloadBGG(app)).toBe('completed');
  expect((await getLog()).plays).toHaveLength(demo.plays.length);
  expect(app.progress.progress).toMatchObject({
    subtitle: expect.stringContaining('Missing here: 2'),
    failed: false,
  });
});

test('a large collection is waited for, as long as the user wants to', async () => {
  const waited: string[] = [];
  app.progress.subscribe(() => {
    const { cancel, title, subtitle } = app.progress.progress;
    // `cancel` is offered while the import waits for the collection, so `waited` gets one entry
    // for each of the nine waits. For the user 'patience' it is called at the first wait, which
    // brings the total to 10.
    if (!cancel) return;
    waited.push(subtitle);
    if (title.includes('patience')) cancel();
  });
  demo.promises = 9;
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(waited).toHaveLength(9);
  expect(waited[0]).toBe(app.texts.text('bgg_prepares_collection'));

  const before = await readLog();
  expect(await performDownloadBGG(app, { of: 'patience' })).toBe('declined');
  expect(waited).toHaveLength(10);
  expect(app.progress.progress).toMatchObject({ workingInBackground: false, failed: false });
  expect(await readLog()).toEqual(before);
});

test.each<[string, string, () => void, string]>([
  ['an unknown user', 'nobody', () => {}, 'BGG shows no games for this username.'],
  ['an empty collection', 'newcomer', () => {}, 'BGG shows no games for this username.'],
  ['a collection that BGG goes on preparing', 'patience', () => {}, 'BGG is still working on it.'],
  [
    'a page of plays that does not come',
    'demo',
    () => service.bgg.next({ match: '/xmlapi2/plays?page=3', status: 500, times: 9 }),
    'BGG can’t be reached',
  ],
  [
    'a log that changes all the time',
    'demo',
    () => {
      const load = app.bgg.userPlays;
      vi.spyOn(app.bgg, 'userPlays').mockImplementation(async (...asked) => {
        // One play disappears before each page is read, so the pages can't add up to one
        // consistent log, however often the import starts over.
        demo.plays.pop();
        return load.apply(app.bgg, asked);
      });
    },
    'Your plays on BGG changed while they were being read.',
  ],
  [
    'games that do not come',
    'nora',
    () => service.bgg.next({ match: '/xmlapi2/thing', status: 500, times: 99 }),
    'BGG can’t be reached',
  ],
  [
    'some of the games, which do not come in two tries,',
    'nora',
    () => service.bgg.next({ match: '/xmlapi2/thing', status: 500, times: 3 }),
    'BGG can’t be reached',
  ],
])('%s is told, and hides no game', async (_, username, prepare, reason) => {
  // The game is linked to an entry of the collection, the kind of game that an import hides when
  // its entry is gone. A failed import must not draw that conclusion.
  await app.repository.backupService.restoreBackup(
    testBackup({ games: [{ ...azul, bggId: 1, bggCollId: 1_001_000 }] }),
  );
  prepare();
  expect(await performDownloadBGG(app, { of: username })).toBe('failed');
  expect(app.progress.progress).toMatchObject({
    title: 'That didn’t work',
    subtitle: expect.stringContaining(reason),
    failed: true,
    workingInBackground: false,
  });
  expect(await app.repository.gamesService.getGameById(1)).toMatchObject({ visible: 1 });
});

test('who has plays on BGG but no games gets them, and keeps the own games', async () => {
  await app.repository.backupService.restoreBackup(
    testBackup({ games: [{ ...azul, bggId: 1, bggCollId: 1_001_000 }] }),
  );
  // The account itself is emptied, and no `of` is given: with a given name, an empty collection
  // makes the import fail. Here `importCollection` is skipped instead, so game 1 isn't hidden.
  demo.collection.splice(0);
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(app.progress.progress.subtitle).toBe(app.texts.text('no_games_in_bgg'));
  expect((await getLog()).plays).toHaveLength(demo.plays.length);
  expect(await app.repository.gamesService.getGameById(1)).toMatchObject({ visible: 1 });
});

test('a log that came from another account is mixed with the own one only if the user says so', async () => {
  const nora = service.bgg.world.accounts.find(({ username }) => username === 'nora') as Account;
  // Gives the other account a game with an id of its own, to see below that importing `demo`
  // doesn't hide it.
  nora.collection.push({
    ...(nora.collection[1] as (typeof nora.collection)[number]),
    gameId: 300,
  });
  await performDownloadBGG(app, { of: 'nora' });
  const before = await readLog();
  // Without `confirm` the default answer is no, so the import is declined.
  expect(await performDownloadBGG(app)).toBe('declined');
  const questions: string[] = [];
  const answer = (isSure: boolean) => async (question: string) => {
    questions.push(question);
    return isSure;
  };
  expect(await performDownloadBGG(app, { confirm: answer(false) })).toBe('declined');
  expect(await readLog()).toEqual(before);
  expect(await performDownloadBGG(app, { confirm: answer(true) })).toBe('completed');
  expect(questions).toEqual(Array(2).fill(expect.stringMatching(/nora.*demo/)));
  expect(await app.repository.gamesService.getGameByBGGId(300)).toMatchObject({ visible: 1 });
  // The default would again say no. That the import completes shows that the user's consent lasts
  // and isn't asked for each time.
  expect(await performDownloadBGG(app)).toBe('completed');
});
