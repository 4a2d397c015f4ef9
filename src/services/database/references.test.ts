/*
 * Checks what else changes in the log when a row is deleted or has gone missing. Before each test
 * the same log is restored into a database in memory; the test then deletes something, and
 * `getChanges` compares a new backup with the log it began with. Because the full difference is
 * compared, a row that wrongly disappears fails a test just like one that wrongly stays. Files of
 * pictures are checked apart from that, through the pending tasks that a deletion leaves.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Values } from '#/models/repository/record';
import { testBackup } from '#/services/backup/test_backup';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryService } from '#/services/repositories/repository_service';

let repository: RepositoryService;

/**
 * The columns of a challenge that may not be null but play no part in these tests.
 */
const period = { createdBy: '', createdDate: '', periodStart: '', periodEnd: '' };
/**
 * Only in a local challenge does `gamesFilter` hold ids of this log. The challenge 'Two' sets its
 * region after the spread, so its filter '1,2' has to survive the deletion of game 1.
 */
const local = { region: 'local', challengeType: 'x', ...period };
/**
 * Both ids stand in each list, so deleting the first must leave '2' and not an empty list.
 */
const group = { players: '1,2', games: '1,2', locationId: 1 };
const field = { fieldType: 0, position: 0, icon: 'x' };
/**
 * The last image overrides `imageType` after the spread: its `objectId` is 1 as well, but it does
 * not belong to play 1 and must stay.
 */
const photo = { imageType: 'play', date: '2024-03-07' };

/** Two of everything: the first ones belong together, and the second ones must stay as they are. */
const log = testBackup({
  games: [
    { name: 'Azul', addedDate: '2024-01-01', urlThumb: 'game_1.jpg', urlImage: 'https://a/b.jpg' },
    { name: 'Chess', addedDate: '2024-01-01', urlThumb: 'game_2.jpg' },
  ],
  players: [
    { name: 'Ana', image: '/old/player_1.jpg' },
    { name: 'Bea', image: 'player_2.jpg' },
  ],
  locations: [{ name: 'Café' }, { name: 'Home' }],
  plays: [
    { playDate: '2024-03-07', gameId: 1, locationId: 1, mettingId: 1, leagueId: 1, campaignId: 1 },
    { playDate: '2024-03-06', gameId: 2, locationId: 2, mettingId: 2, leagueId: 2, campaignId: 2 },
  ],
  playersPlays: [
    { playId: 1, playerId: 1 },
    { playId: 2, playerId: 2 },
  ],
  lents: [
    { gameId: 1, name: 'Cleo', date: '2024-01-01' },
    { gameId: 2, name: 'Cleo', date: '2024-01-01' },
  ],
  finalScoringCategories: [
    { gameId: 1, name: 'Rows' },
    { gameId: 2, name: 'Pawns' },
  ],
  finalScoring: [
    { categoryId: 1, playerId: 1 },
    { categoryId: 2, playerId: 2 },
  ],
  images: [
    { objectId: 1, image: 'play_1.jpg', ...photo },
    { objectId: 1, image: 'both.jpg', ...photo },
    { objectId: 2, image: '/old/both.jpg', ...photo },
    { objectId: 1, image: 'other.jpg', ...photo, imageType: 'other' },
  ],
  mettings: [
    { name: 'Friday', active: 0, finished: 0, ...group },
    { name: 'Sunday', active: 0, finished: 0, players: '2', games: '' },
  ],
  challenges: [
    { name: 'One', ...local, playersLocalIds: '1', locationsLocalIds: '1,2', gamesFilter: '1' },
    { name: 'Two', ...local, region: 'friends', gamesFilter: '1,2' },
    { name: 'Three', ...local, playersLocalIds: '1,2', gamesFilter: '1,2' },
  ],
  leagues: [
    { name: 'Autumn', numberOfPlaysByGame: 1, completed: 0, createdDate: '2024', ...group },
    {
      name: 'Winter',
      numberOfPlaysByGame: 1,
      completed: 0,
      createdDate: '2024',
      players: '12,2',
      games: '2,21',
    },
  ],
  customFields: [
    { name: 'Of a game', entity: 0, ...field },
    { name: 'Of a play', entity: 1, selectedGames: '1', ...field },
    { name: 'Of a player', entity: 2, ...field },
  ],
  customData: [
    { fieldId: 1, entityId: 1, value: 'game' },
    { fieldId: 2, entityId: 1, value: 'play' },
    { fieldId: 3, entityId: 1, value: 'player', playerId: 1 },
    { fieldId: 1, entityId: 2, value: 'game' },
    { fieldId: 2, entityId: 2, value: 'play' },
    { fieldId: 3, entityId: 2, value: 'player', playerId: 2 },
  ],
  campaigns: [
    { name: 'Saga', gameId: 1, completed: 0, createdDate: '2024' },
    { name: 'Tale', gameId: 2, completed: 0, createdDate: '2024' },
  ],
  playerCampaigns: [
    { campaignId: 1, playerId: 1 },
    { campaignId: 2, playerId: 2 },
  ],
});

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  repository = new RepositoryService();
  await repository.backupService.restoreBackup(log);
});

/**
 * The differences from the log before: "list id" for a deleted row, with the new values for a changed one.
 */
async function getChanges(): Promise<string[]> {
  const now = await repository.backupService.getBackup();
  // The result follows the order of the lists in the log, not the order in which rows were
  // deleted, and the expected arrays below have to keep to it. Rows that are new do not show up,
  // as only the old ones are walked through.
  return Object.entries(log).flatMap(([list, rows]) =>
    rows.flatMap((old: Values) => {
      // Rows are matched by id, since a deletion moves the later ones to other positions.
      const row: Values | undefined = now[list as keyof typeof now].find(({ id }) => id === old.id);
      if (!row) return `${list} ${old.id}`;
      const changed = Object.keys(old).filter(column => row[column] !== old[column]);
      return changed.map(column => `${list} ${old.id} ${column}: ${row[column]}`);
    }),
  );
}

/**
 * What goes with play 1, also when its game is deleted. The tests below cut this list by position
 * to fit other entries in between, so a new entry shifts their `slice` calls. The score and the
 * third custom value are tied to the player's part in the play.
 */
const play = [
  'plays 1',
  'playersPlays 1',
  'finalScoring 1',
  'images 1',
  'images 2',
  'customData 2',
  'customData 3',
];

// Each case gives a name, the deletion, the expected differences and the files noted for deletion.
// The game's case shows both ends of a filter: '1' would become empty and turns into 0, while
// '1,2' just becomes 2.
test.each<[string, (repository: RepositoryService) => Promise<unknown>, string[], string[]]>([
  ['play', tx => tx.playsService.deletePlayById(1), play, ['play_1.jpg', 'both.jpg']],
  [
    'player',
    tx => tx.playersService.deletePlayerById(1),
    [
      'players 1',
      'playersPlays 1',
      'finalScoring 1',
      'mettings 1 players: 2',
      // The id of no player, as a challenge for fewer players would count far more plays.
      'challenges 1 playersLocalIds: 0',
      'challenges 3 playersLocalIds: 0',
      'leagues 1 players: 2',
      'customData 3',
      'playerCampaigns 1',
    ],
    ['/old/player_1.jpg'],
  ],
  [
    'game',
    tx => tx.gamesService.deleteGameById(1),
    [
      'games 1',
      ...play.slice(0, 2),
      'lents 1',
      'finalScoringCategories 1',
      ...play.slice(2, 5),
      'mettings 1 games: 2',
      'challenges 1 gamesFilter: 0',
      'challenges 3 gamesFilter: 2',
      'leagues 1 games: 2',
      'customFields 2 selectedGames: 0',
      'customData 1',
      ...play.slice(5),
      'campaigns 1',
      'playerCampaigns 1',
    ],
    ['game_1.jpg', 'play_1.jpg', 'both.jpg'],
  ],
  [
    'place',
    tx => tx.locationsService.deleteLocationById(1),
    [
      'locations 1',
      'plays 1 locationId: null',
      'mettings 1 locationId: null',
      'challenges 1 locationsLocalIds: 2',
      'leagues 1 locationId: null',
    ],
    [],
  ],
  [
    'game night',
    tx => tx.mettingsService.deleteMettingById(1),
    ['plays 1 mettingId: null', 'mettings 1'],
    [],
  ],
  [
    'league',
    tx => tx.leaguesService.deleteLeagueById(1),
    ['plays 1 leagueId: null', 'leagues 1'],
    [],
  ],
  [
    'campaign',
    tx => tx.campaignsService.deleteCampaignById(1),
    ['plays 1 campaignId: null', 'campaigns 1', 'playerCampaigns 1'],
    [],
  ],
  [
    'line of a score sheet',
    tx => tx.finalScoringService.deleteFinalScoringCategoryById(1),
    ['finalScoringCategories 1', 'finalScoring 1'],
    [],
  ],
  [
    'custom field',
    tx => tx.customFieldsService.deleteCustomField(2),
    ['customFields 2', 'customData 2', 'customData 5'],
    [],
  ],
])('a deleted %s takes along what only it used', async (_, deleteIt, changes, files) => {
  // Only the row that was asked for counts, however many others go with it.
  expect(await deleteIt(repository)).toBe(1);
  expect(await getChanges()).toEqual(changes);
  // Files are only noted here, so 'both.jpg' appears although the image of play 2 names it too,
  // under another path. The web address of the game's picture is not noted.
  expect(await repository.pendingService.getPending('deleteFile')).toEqual(files);
});

test('begun notes of a deleted play go with it, and no others', async () => {
  const { pendingService, playsService } = repository;
  await pendingService.setPending('begunPlayNotes', 'Ana cheated', 1);
  await pendingService.setPending('begunPlayNotes', 'Bob slept', 2);
  // The same number as the deleted play, but here it names a game; only the task tells the two
  // apart.
  await pendingService.setPending('begunGameNotes', 'A card is missing', 1);
  await playsService.deletePlayById(1);
  expect(await pendingService.getPending('begunPlayNotes', 1)).toEqual([]);
  expect(await pendingService.getPending('begunPlayNotes', 2)).toEqual(['Bob slept']);
  expect(await pendingService.getPending('begunGameNotes', 1)).toEqual(['A card is missing']);
});

test('rows that older versions left behind are found, and no others', async () => {
  // Plain SQL bypasses `deleteRows`, so everything that named the play and the player stays
  // behind.
  await repository.database.run('DELETE FROM Plays WHERE id = 1');
  await repository.database.run('DELETE FROM Player WHERE id = 1');
  await repository.backupService.deleteStrays();
  // League 2 changes only here: its lists '12,2' and '2,21' name a player and a game that never
  // existed. When row 1 is deleted they stay, which also shows that ids are compared whole and not
  // as pieces of text.
  expect(await getChanges()).toEqual([
    'players 1',
    ...play.slice(0, 5),
    'mettings 1 players: 2',
    'challenges 1 playersLocalIds: 0',
    'challenges 3 playersLocalIds: 0',
    'leagues 1 players: 2',
    'leagues 2 players: 2',
    'leagues 2 games: 2',
    ...play.slice(5),
    'playerCampaigns 1',
  ]);
});

test('the values of custom fields stay in a log without plays', async () => {
  const { games, customFields } = log;
  // Field 1 belongs to games, so its values name a game and no player.
  const customData = log.customData.filter(({ fieldId }) => fieldId === 1);
  await repository.backupService.restoreBackup({
    ...testBackup({}),
    games,
    customFields,
    customData,
  });
  // With no plays, every id counts as missing from that table. The values stay only because those
  // of games are exempt from the check against plays, and because an empty `playerId` is not taken
  // for a lost one.
  await repository.backupService.deleteStrays();
  expect((await repository.backupService.getBackup()).customData).toEqual(customData);
});
