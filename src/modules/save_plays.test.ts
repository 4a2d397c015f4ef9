/*
 * Checks how PlaysModule stores plays from a form, from an older play and from a scanned code,
 * using a real repository and the fake BGG service. Each test begins with the log restored in
 * beforeEach, and the expected ids and row counts build on it: one game, three players, one active
 * metting, no plays. The app is made anew each time, while the BGG service is shared by all tests
 * here. The two-phone test adds devices of its own, and the last one restores another log.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { QRCode, type QRCodePlayer } from '#/models/qr_code';
import { GameRepository } from '#/models/repository/game_repository';
import { testGame, testPlayer } from '#/models/test_records';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { LoggedBGGAction } from '#/store/collection_bgg';
import { PlaysNewState } from '#/store/new_play';
import { createDevice, signIn } from '#/sync/test_two_devices';
import { allSent } from '#/sync/test_uploads';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: TestServices;

beforeEach(async () => {
  app = await testServices(service.newClient);
  app.store.dispatch(LoggedBGGAction(false));
  // The metting is active, so repeatPlay picks it. Its games start as '5', which shows later
  // whether a game was appended or the list replaced.
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ ...GameRepository.empty(), id: 1, name: 'Game', bggId: 3 }],
      players: [1, 2, 3].map(id => ({ id, name: `Player ${id}`, me: 0 })),
      mettings: [{ id: 7, name: 'Friday', players: '1,2', games: '5', active: 1, finished: 0 }],
    }),
  );
});

/**
 * Counts plays, results and players in that order. [0, 0, 3] is the state right after the restore,
 * so it proves that neither a play nor a new player was left behind.
 */
const countRows = async () => {
  const { plays, playersPlays, players } = await app.repository.backupService.getBackup();
  return [plays.length, playersPlays.length, players.length];
};

/**
 * The game has the id of the restored one, as save looks it up in the log and gives null when it
 * finds none.
 */
const form = (values: Partial<PlaysNewState>): PlaysNewState => ({
  ...PlaysNewState.init(),
  game: testGame(1),
  ...values,
});

describe('a new play', () => {
  // With useTeams set, the form's own list of players is ignored: player 3 is in both, yet gets
  // one result, through team 2. Because team 2 has won, the null of team 1 is stored as 0 and read
  // as false. Without a winner, both would stay null.
  test('has the members of each team with the result of the team', async () => {
    const play = await PlaysModule.save(
      app,
      form({
        dateTime: '2024-03-07',
        expansions: [testGame(8, { bggId: 80 }), testGame(9, { bggId: 90 })],
        players: [testPlayer(3)],
        useTeams: true,
        teams: [
          { team: 1, players: [testPlayer(1)], winner: null, score: null },
          { team: 2, players: [testPlayer(2), testPlayer(3)], winner: true, score: null },
        ],
      }),
    );

    // A date without a time is stored as midnight. The expansions are stored as the text '80,90'
    // and read back as numbers.
    expect(play).toMatchObject({ playDate: '2024-03-07 00:00:00', expansionBggIds: [80, 90] });
    expect(play?.players.map(({ player, team, winner }) => [player.id, team, winner])).toEqual([
      [1, 1, false],
      [2, 2, true],
      [3, 2, true],
    ]);
  });

  // The second player has no id, so storing fails after the play and the first result were
  // written. The transaction has to take both back. Unlike saveQrCode, save passes the error on.
  test('is stored with all of its players or not at all', async () => {
    const players = [testPlayer(1), testPlayer(null as never)];
    await expect(PlaysModule.save(app, form({ players }))).rejects.toThrow('playerId');
    expect(await countRows()).toEqual([0, 0, 3]);
  });

  test('repeats another one without its result, as part of the present game night', async () => {
    const old = await PlaysModule.save(app, form({ players: [testPlayer(2), testPlayer(1)] }));
    const { playsService, mettingsService } = app.repository;
    // Fills in what the repeat must drop, such as scores of 40 and 41, and what it must keep, such
    // as the colour. 2 - i turns the seats round: player 2, entered first, gets seat 2, and player
    // 1 gets seat 1.
    for (const [i, result] of (old?.players ?? []).entries()) {
      await playsService.updatePlayerPlayData({
        id: result.id,
        playId: old?.id ?? 0,
        playerId: result.player.id,
        score: 40 + i,
        winner: 1,
        startPlayer: 1,
        seatOrder: 2 - i,
        color: 'Red',
        team: null,
      });
    }
    await playsService.updatePlayNotes(old?.id ?? 0, 'What a finish');
    await playsService.updatePlayBggId(old?.id ?? 0, 77);

    const play = await PlaysModule.repeatPlay(app, { id: old?.id ?? 0 });

    // Neither the old notes nor the BGG id 77 are copied. The tag comes from firstNotes, which
    // adds it when the preference is on.
    expect(play).toMatchObject({ notes: '#Ludorin', bggPlayId: null, mettingId: 7 });
    const open = { score: null, winner: null, startPlayer: null, color: 'Red' };
    expect(play?.players).toMatchObject([
      { ...open, player: { id: 1 }, seatOrder: 1 },
      { ...open, player: { id: 2 }, seatOrder: 2 },
    ]);
    // The first save named no metting, so game 1 is appended just once, by the repeat.
    expect((await mettingsService.getMettingById(7))?.games).toBe('5,1');
  });
});

describe('a play from another phone', () => {
  // The seat 9 is not kept: addNewPlayers numbers people by their place in the list, so this guest
  // gets seat 1.
  const guest: QRCodePlayer = {
    name: 'Guest',
    bggUsername: null,
    score: 12,
    winner: null,
    startPlayer: true,
    seatOrder: 9,
    color: 'Blue',
  };
  const code: QRCode = {
    playDate: '2024-03-07 20:15:00',
    gameBggId: 12,
    location: 'Café',
    online: false,
    length: null,
    incomplete: null,
    players: [],
    quantity: null,
  };
  const people = [
    { qrPlayer: guest, player: null },
    { qrPlayer: { ...guest, name: 'Me', winner: true }, player: testPlayer(2) },
  ];

  test('brings its game and its new players along', async () => {
    const play = await PlaysModule.saveQrCode(app, code, people, null);

    expect(play).toMatchObject({ playDate: code.playDate, quantity: 1, game: { bggId: 12 } });
    expect(play?.game.visible).toBe(false);
    // Guest is the fourth player in the log, hence id 4. The unknown result of Guest becomes
    // false, because someone else in the code has won.
    expect(play?.players).toMatchObject([
      { player: { id: 4, name: 'Guest' }, score: 12, winner: false, seatOrder: 1 },
      { player: { id: 2 }, winner: true, seatOrder: 2 },
    ]);
    // The second play finds the game.
    await PlaysModule.saveQrCode(app, code, [], null);
    expect(await app.repository.gamesService.getGamesNoVisible()).toHaveLength(1);
  });

  // The code made from the first phone's play names the account. The second phone has the same
  // one, so saveQrCode marks its play as a copy, and the upload must end at the entry that exists
  // already.
  test('is on BGG once if the other phone has the same account', async () => {
    const guests = [{ qrPlayer: guest, player: null }];
    const [one, other] = [
      await createDevice(service.newClient),
      await createDevice(service.newClient),
    ];
    for (const phone of [one, other]) signIn(phone, 'nora');
    const played = await PlaysModule.saveQrCode(one, code, guests, null);
    // saveQrCode does not wait for BGG, so the first upload has to be finished before the second
    // phone scans.
    await allSent();
    const shown = played && QRCode.fromPlayState(played, 'Nora');
    const scanned = await PlaysModule.saveQrCode(other, shown ?? code, guests, null);
    await allSent();
    const onBgg = service.bgg.world.accounts.flatMap(({ username, plays }) =>
      username === 'nora' ? plays.filter(({ date }) => date === '2024-03-07') : [],
    );
    expect(onBgg).toHaveLength(1);
    const play = await PlaysModule.getPlaysById(other, scanned?.id ?? 0);
    expect(play?.bggPlayId).toBe(onBgg[0]?.id);
  });

  // addNewPlayers puts each new person in the list that it gives to newPerson for the next one.
  // Without that, the six would be created without knowing of each other's colours.
  test('gives each new player a colour of their own', async () => {
    const guests = ['Ana', 'Bo', 'Cy', 'Di', 'Ed', 'Flo'].map(name => ({
      qrPlayer: { ...guest, name },
      player: null,
    }));
    const play = await PlaysModule.saveQrCode(app, code, guests, null);
    expect(new Set(play?.players.map(({ player }) => player.color)).size).toBe(6);
  });

  // The cases stop at different points. The length 'long' gets past the game lookup and becomes
  // NaN in Math.max, so it fails within the transaction, when the guest has been added already;
  // the count of three players shows that the guest is gone again.
  test.each<[string, Partial<QRCode>]>([
    ['no game', { gameBggId: 0 }],
    ['a game that nobody knows', { gameBggId: 999_999 }],
    ['no date', { playDate: '2024-13-40' }],
    ['a length that is no number', { length: 'long' as never }],
  ])('leaves nothing behind when it has %s', async (_, values) => {
    expect(await PlaysModule.saveQrCode(app, { ...code, ...values }, people, null)).toBeNull();
    expect(await countRows()).toEqual([0, 0, 3]);
  });
});

/**
 * The metting is restored without an id and gets 1 as the first of its table.
 */
const FRIDAY = 1;

// repeatPlay looks for active === 1 and does not read finished. Without such a metting, the new
// play has null.
test.each([
  ['has begun', { active: 1, finished: 0 }, FRIDAY],
  ['is over', { active: 0, finished: 1 }, null],
])('a game night %s: a play that is played again knows', async (_, state, mettingId) => {
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }],
      plays: [{ gameId: 1, playDate: '2024-03-01 20:00:00' }],
      mettings: [{ name: 'Friday', players: '', games: '', ...state }],
    }),
  );
  const play = await PlaysModule.getPlaysById(app, 1);
  // If the play is not found, this is null and the match fails.
  expect(play && (await PlaysModule.repeatPlay(app, play))).toMatchObject({ mettingId });
});
