import { beforeEach, expect, test, vi } from 'vitest';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { newPerson } from '#/modules/new_player';
import { PlaysModule } from '#/modules/plays_module';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { performDownloadBGG } from '#/sync/import_bgg';
import { allSent } from '#/sync/test_uploads';
import { performUploadBGG } from '#/sync/upload_bgg';
import type { Account, Play } from '../../fake_bgg/accounts';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let demo: Account;
let app: TestServices;
/** The play on BGG: Demo has won with 20 against 15. */
let id: number;

const onBgg = () => demo.plays.find(play => play.id === id) as Play;
const getRow = async () =>
  (await app.repository.playsService.getAllPlays()).find(({ bggPlayId }) => bggPlayId === id);

async function edit(change: (tx: RepositoryService, playId: number) => Promise<unknown>) {
  const play = await getRow();
  if (!play) throw new Error('Nothing was imported');
  await PlaysModule.update(app, play, tx => change(tx, play.id));
  await allSent();
}

const setResult = (place: number, score: number, hasWon: boolean) =>
  edit(async ({ playsService }, playId) => {
    const result = (await playsService.getPlayerByPlayId(playId))[place];
    return playsService.updatePlayerPlayScoreAndWinner(result?.id ?? 0, score, hasWon);
  });

async function getResults() {
  const rows = await app.repository.playsService.getPlayerByPlayId((await getRow())?.id ?? 0);
  return rows.map(({ score, winner }) => [score, winner]);
}

beforeEach(async () => {
  vi.useRealTimers();
  demo = service.bgg.world.accounts[0] as Account;
  const play = demo.plays.find(({ players }) => players.length === 2) as Play;
  id = play.id;
  Object.assign(play.players[0] ?? {}, { score: '20', win: true });
  Object.assign(play.players[1] ?? {}, { score: '15', win: false });
  app = await testServices(service.newClient);
  await performDownloadBGG(app);
  await allSent();
});

const mistakes: Record<string, () => Promise<unknown>> = {
  score: () => setResult(0, 25, true),
  winner: () => setResult(1, 15, true),
  player: () =>
    edit(async ({ playersService, playsService }, playId) =>
      playsService.addPlayerPlay({
        playId,
        playerId: await playersService.addPlayer(newPerson('Max', null, [])),
      }),
    ),
};

test.each([
  ['score', 'import', performDownloadBGG],
  ['score', 'upload', performUploadBGG],
  ['winner', 'import', performDownloadBGG],
  ['player', 'upload', performUploadBGG],
])(
  'a wrong %s that another phone takes back stays away once an %s has seen it',
  async (what, _, look) => {
    const before = structuredClone(onBgg().players);
    const results = await getResults();
    await mistakes[what]?.();
    expect(onBgg().players).not.toEqual(before);
    await look(app);
    await allSent();
    onBgg().players = before;

    await performDownloadBGG(app);
    expect(await getResults()).toEqual(results);
    await edit(({ playsService }, playId) => playsService.updatePlayLength(playId, 77));
    const said = before.map(({ name, score, win }) => ({ name, score, win }));
    expect(onBgg()).toMatchObject({ length: 77, players: said });
  },
);

test('an old list does not undo an edit that another list has shown', async () => {
  const { gameId } = onBgg();
  const ofLog = structuredClone(await app.bgg.userAllPagesPlays('demo'));
  const setLength = (length: number) =>
    edit(({ playsService }, playId) => playsService.updatePlayLength(playId, length));
  await setResult(0, 25, true);
  const ofGame = structuredClone(await app.bgg.userPlaysOfGame('demo', gameId, 1));
  // Before this is sent, BGG's list of the game shows the new score.
  await setLength(77);
  vi.spyOn(app.bgg, 'userAllPagesPlays').mockResolvedValueOnce(ofLog);
  await performDownloadBGG(app);
  expect(onBgg()).toMatchObject({ length: 77, players: [{ score: '25' }, { score: '15' }] });

  await performDownloadBGG(app);
  vi.spyOn(app.bgg, 'userPlaysOfGame').mockResolvedValueOnce(ofGame);
  await edit(({ playsService }, playId) => playsService.updatePlayNotes(playId, 'Close'));
  expect(onBgg()).toMatchObject({ length: 77, comments: 'Close', players: [{ score: '25' }, {}] });
  expect(await getResults()).toEqual([
    [25, 1],
    [15, 0],
  ]);
});

test('an old list of the game does not undo a score that the log has shown 22 minutes ago', async () => {
  const ofGame = structuredClone(await app.bgg.userPlaysOfGame('demo', onBgg().gameId, 1));
  await setResult(0, 25, true);
  await performDownloadBGG(app);
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 22 * 60_000 });
  vi.spyOn(app.bgg, 'userPlaysOfGame').mockResolvedValueOnce(ofGame);
  await edit(({ playsService }, playId) => playsService.updatePlayLength(playId, 77));
  expect(onBgg()).toMatchObject({ length: 77, players: [{ score: '25' }, { score: '15' }] });
  expect(await getResults()).toEqual([
    [25, 1],
    [15, 0],
  ]);
});

test('a log that was asked for before an edit was sent does not undo it', async () => {
  const old = structuredClone(await app.bgg.userAllPagesPlays('demo'));
  const slow = vi.spyOn(app.bgg, 'userAllPagesPlays').mockImplementationOnce(async () => {
    await setResult(0, 25, true);
    // Before this is sent, BGG's list of the game shows the new score.
    await edit(({ playsService }, playId) => playsService.updatePlayLength(playId, 77));
    return old;
  });
  await performDownloadBGG(app);
  await allSent();
  slow.mockRestore();
  expect(await getResults()).toEqual([
    [25, 1],
    [15, 0],
  ]);
  expect(onBgg()).toMatchObject({ length: 77, players: [{ score: '25' }, { score: '15' }] });
});
