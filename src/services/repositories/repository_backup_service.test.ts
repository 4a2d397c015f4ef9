/*
 * Checks that the whole log survives being saved, restored and emptied, including what a restore
 * has to correct in older or handmade backups. `testBackup` turns the lists a test cares about
 * into a backup, `restoreBackup` writes it to a database in memory, and the result is read back
 * with `getBackup` or through another service. The tests share `log` and pass on changed copies of
 * it, while the repository is built anew for each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { GameRepository } from '#/models/repository/game_repository';
import { Backup } from '#/services/backup/backup';
import { testBackup } from '#/services/backup/test_backup';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryService } from '#/services/repositories/repository_service';

/**
 * The padding makes the order by name, in which a backup lists locations, the same as the order by
 * id. Without it, 'Café 10' would come before 'Café 2', and a restored log would not equal the
 * saved one.
 */
const locations = (count: number) =>
  Array.from({ length: count }, (_, i) => ({
    id: i + 1,
    name: `Café ${String(i).padStart(3, '0')}`,
  }));

/** Every list has a row, in the order of the file, and every id is one that a new table would not give. */
const log = testBackup({
  games: [
    { id: 30, name: 'Azul', average: 7.5, tags: 'tiles' },
    { id: 29, name: 'Hidden', visible: 0 },
  ],
  players: [{ id: 70, name: 'Ana', me: 1 }],
  locations: locations(250),
  plays: [{ id: 50, playDate: '2024-03-07', gameId: 30, locationId: 9, campaignId: 90 }],
  playersPlays: [{ id: 51, playId: 50, playerId: 70, score: 61, winner: 1 }],
  lents: [{ id: 2, gameId: 30, name: 'Bea', date: '2024-03-08 10:00:00' }],
  finalScoringCategories: [{ id: 40, gameId: 30, name: 'Rows' }],
  finalScoring: [{ id: 41, categoryId: 40, playerId: 51, points: 14.5 }],
  images: [{ id: 8, objectId: 50, imageType: 'play', image: 'a.jpg', date: '2024-03-07' }],
  mettings: [{ id: 6, name: 'Friday', players: '70', games: '30', active: 1, finished: 0 }],
  objects: [{ id: 4, name: 'Kiesling', objectId: 42, objectType: 0, favorite: 1 }],
  challenges: [
    {
      id: 5,
      name: 'Ten',
      region: 'local',
      challengeType: 'x',
      createdBy: '',
      createdDate: '2024-01-01 00:00:00',
      periodStart: '2024-01-01 00:00:00',
      periodEnd: '2024-12-31 00:00:00',
    },
  ],
  leagues: [
    {
      id: 7,
      name: 'Winter',
      players: '70',
      games: '30,29',
      numberOfPlaysByGame: 2,
      completed: 0,
      createdDate: '2024-01-01 00:00:00',
    },
  ],
  customFields: [{ id: 60, name: 'Sleeves', fieldType: 2, entity: 0, position: 0, icon: 'x' }],
  customData: [{ id: 61, fieldId: 60, value: 'true', entityId: 30 }],
  campaigns: [
    { id: 90, name: 'Saga', gameId: 30, completed: 0, createdDate: '2024-01-01 00:00:00' },
  ],
  playerCampaigns: [{ id: 91, campaignId: 90, playerId: 70, score: 3, winner: 0 }],
});

let repository: RepositoryService;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  repository = new RepositoryService();
});

test('after a backup with the highest id, the log can still be saved and read', async () => {
  // Ten times the highest id that a restore keeps, so it has to be replaced, and so does `HIGHEST
  // - 9`.
  const HIGHEST = 1_000_000_000;
  const { backupService, playersService } = repository;
  await backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Azul' }],
      players: [
        { id: HIGHEST, name: 'Ana' },
        { id: 5, name: 'Ben' },
        { id: HIGHEST - 9, name: 'Cleo' },
      ],
      plays: [{ id: HIGHEST, playDate: '2024-03-07', gameId: 1 }],
      playersPlays: [
        { playId: HIGHEST, playerId: HIGHEST },
        { playId: HIGHEST, playerId: 5 },
      ],
      leagues: [
        {
          name: 'Winter',
          players: `${HIGHEST},5`,
          games: '1',
          numberOfPlaysByGame: 2,
          completed: 0,
        },
      ],
    }),
  );
  // A copy of a stored player with the id taken out, so that the table has to give the next one.
  await playersService.addPlayer({
    ...(await playersService.getPlayers())[0],
    id: null,
    name: 'Dan',
  } as never);
  // The saved log has to pass through JSON and the reader of backup files unchanged, which ids
  // beyond the limit could prevent.
  const saved = await backupService.getBackup();
  expect(Backup.fromJson(JSON.stringify(saved))).toEqual(saved);
  // Sorted, the ids are 5, 999999991 and 1000000000. The first is kept and the high ones follow it
  // in their own order, so Cleo gets 6 and Ana 7. Dan, added later, gets 8.
  expect(saved.players.map(({ id, name }) => [id, name])).toEqual([
    [7, 'Ana'],
    [5, 'Ben'],
    [6, 'Cleo'],
    [8, 'Dan'],
  ]);
  // The only play had a high id and no lower one before it, so counting starts at 1. The rows that
  // refer to it and to Ana have to follow.
  expect(saved.playersPlays.map(({ playId, playerId }) => [playId, playerId])).toEqual([
    [1, 7],
    [1, 5],
  ]);
  // The players of a league are ids in a text, and these have to be replaced too.
  expect(saved.leagues).toMatchObject([{ players: '7,5' }]);
});

test('a restored log is the one that was saved, and new rows get the ids after its own', async () => {
  const { backupService, gamesService, objectsService } = repository;
  // Game 99 raises the table's counter. Unless the next restore resets it, the game added at the
  // end would get 100 instead of 31.
  await backupService.restoreBackup(testBackup({ games: [{ id: 99, name: 'Of before' }] }));
  const progress = vi.fn();
  await backupService.restoreBackup(log, progress);
  // A backup holds only favourite objects, so this row must not show up in the comparison with
  // `log`.
  await objectsService.addObjects([
    { id: null, name: 'No favourite', objectId: 1, objectType: 0, favorite: 0 },
  ]);

  expect(await backupService.getBackup()).toEqual(log);
  // Rows go in by the hundred, and progress is told after each lot: 250 locations make two full
  // lots and one of 50.
  expect(progress.mock.calls.filter(([list]) => list === 'locations')).toEqual([
    ['locations', 100],
    ['locations', 200],
    ['locations', 250],
  ]);
  // The highest game id in `log` is 30, although the game with that id comes first in the list.
  expect(await gamesService.addGame(GameRepository.empty())).toBe(31);
});

test('a new play never gets an id of which something is noted for BGG', async () => {
  const { backupService, playsService } = repository;
  // A new file has never had a play.
  const change = { kind: 'play', entryId: 99, data: '{"base":[],"unanswered":0}' };
  // The backup has a note about play 99 but no plays, so the counter for plays can only come from
  // the note.
  await backupService.restoreBackup(testBackup({ bggChanges: [change] }));
  // The play passed in carries the id 50, which must not be used: the next id after the noted 99
  // is 100.
  expect(await playsService.addPlay(log.plays[0] as never)).toBe(100);
});

test('a row that cannot be stored leaves the old log complete', async () => {
  const { backupService, database } = repository;
  await backupService.restoreBackup(log);
  // Makes the database itself refuse a row that is otherwise valid, as a second kind of failure
  // beside the missing date.
  await database.run(`CREATE TRIGGER Refusal BEFORE INSERT ON Plays WHEN NEW.notes = 'refused'
    BEGIN SELECT raise(ABORT, 'refused'); END`);
  for (const broken of [{ playDate: null as never }, { notes: 'refused' }]) {
    // The broken play comes after a good one, at a point where the old plays are already deleted.
    // Only undoing the whole transaction can bring them back.
    const plays = log.plays.flatMap(play => [play, { ...play, id: 52, ...broken }]);
    await expect(backupService.restoreBackup({ ...log, plays })).rejects.toThrow();
    expect(await backupService.getBackup()).toEqual(log);
  }
});

// The first entry of each pair fills the `%s` of the title, the second replaces the log. Both ways
// must forget what was begun, because id 1 may belong to somebody else afterwards.
test.each<[string, (repository: RepositoryService) => Promise<void>]>([
  ['restored', ({ backupService }) => backupService.restoreBackup(log)],
  ['emptied', ({ backupService }) => backupService.deleteAll()],
])(
  'what was begun before the log was %s is not saved for other people and plays',
  async (_, replace) => {
    const { pendingService } = repository;
    await pendingService.addPending('waitingPlay', '{"players":[{"id":1,"name":"Ana"}]}');
    // Tasks that start with 'begun' are forgotten by that prefix, whereas 'waitingPlay' is matched
    // by its full name.
    await pendingService.addPending('begunPlayNotes', 'Ana cheated', 1);
    await replace(repository);
    expect(await pendingService.getPending('waitingPlay')).toEqual([]);
    expect(await pendingService.getPending('begunPlayNotes', 1)).toEqual([]);
  },
);

test('old backups know no start of leagues and campaigns', async () => {
  const { backupService } = repository;
  await backupService.restoreBackup({
    ...log,
    leagues: log.leagues.map(league => ({ ...league, createdDate: null })),
    campaigns: log.campaigns.map(campaign => ({ ...campaign, createdDate: null })),
  });
  const { leagues, campaigns } = await backupService.getBackup();
  for (const { createdDate } of [...leagues, ...campaigns]) {
    // The restore fills in the present time, so only the form of the date can be compared.
    expect(createdDate).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/);
  }
});

test('emptying the log leaves leagues and custom fields', async () => {
  const { backupService } = repository;
  await backupService.restoreBackup(log);
  await backupService.deleteAll();
  const { leagues, customFields } = log;
  // The league stays but loses its players '70' and games '30,29', whose rows are gone. The custom
  // field stays without the value that was stored for game 30.
  expect(await backupService.getBackup()).toEqual({
    ...testBackup({}),
    leagues: leagues.map(league => ({ ...league, players: '', games: '' })),
    customFields,
  });
});

test('a restored league that its plays have completed is not marked as ended by the user', async () => {
  // One play of one game by one player is enough to complete such a league, and both leagues
  // arrive marked as completed.
  const league = {
    players: '1',
    games: '1',
    numberOfPlaysByGame: 1,
    completed: 1,
    createdDate: '2024',
  };
  await repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Azul' }],
      plays: [{ playDate: '2024-03-07', gameId: 1, leagueId: 1 }],
      leagues: [
        { ...league, name: 'Played' },
        { ...league, name: 'Ended' },
      ],
    }),
  );
  const { leagues } = await repository.backupService.getBackup();
  // The play belongs to the league 'Played', so its completion follows from the plays and the mark
  // is cleared. 'Ended' has no plays, so its mark can only be the user's and stays. Leagues are
  // listed by name, hence the changed order.
  expect(leagues.map(({ name, completed }) => [name, completed])).toEqual([
    ['Ended', 1],
    ['Played', 0],
  ]);
});

test('of several owners of the device in an older log, the first one stays', async () => {
  // Zoe comes first but has no mark, so it is the first marked player who counts, not the first
  // row.
  const players = [{ name: 'Zoe' }, { name: 'Ana', me: 1 }, { name: 'Ben', me: 1 }];
  await repository.backupService.restoreBackup(testBackup({ players }));
  const rows = await repository.playersService.getPlayers();
  expect(rows.filter(({ me }) => me).map(({ name }) => name)).toEqual(['Ana']);
});

test('somebody whom an older version put into a campaign twice is there once, with the result', async () => {
  // The row with a result comes second for players 1 and 3 but first for player 2, so neither
  // keeping the first nor keeping the last row would do. For player 3, having won is the result,
  // even without a score.
  const results = [
    { playerId: 1, score: null, winner: null },
    { playerId: 2, score: 9, winner: 0 },
    { playerId: 1, score: 7, winner: 0 },
    { playerId: 2, score: null, winner: 0 },
    { playerId: 3, score: null, winner: null },
    { playerId: 3, score: null, winner: 1 },
  ];
  await repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Azul' }],
      campaigns: [
        { name: 'Spring', gameId: 1, completed: 0 },
        { name: 'Winter', gameId: 1, completed: 0 },
      ],
      playerCampaigns: [
        ...results.map(result => ({ campaignId: 1, ...result })),
        { campaignId: 2, playerId: 1 },
      ],
    }),
  );
  const { playerCampaigns } = await repository.backupService.getBackup();
  // The rows come in the order of their ids: player 2 is kept from the second row and player 1
  // from the third. In campaign 2, player 1 is there only once and stays without a result.
  expect(
    playerCampaigns.map(each => [each.campaignId, each.playerId, each.score, each.winner]),
  ).toEqual([
    [1, 2, 9, 0],
    [1, 1, 7, 0],
    [1, 3, null, 1],
    [2, 1, null, null],
  ]);
});
