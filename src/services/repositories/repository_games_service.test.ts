/*
 * Checks the games service against a whole log. Rows come in by restoring a backup into an
 * in-memory database, a method of the service runs, and its effect is read through the getters,
 * another service or a new backup. The backup service and the games service belong to the same
 * `RepositoryService`, which is built anew before each test. The constant rows are shared between
 * tests, so a test spreads them into its own objects and overrides what it needs instead of
 * changing them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { eachStatus } from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Values } from '#/models/repository/record';
import { testBackup } from '#/services/backup/test_backup';
import { useMemoryDatabase } from '#/services/database/database_memory';
import type { RepositoryGamesService } from '#/services/repositories/repository_games_service';
import { RepositoryService } from '#/services/repositories/repository_service';

let repository: RepositoryService;
let games: RepositoryGamesService;

/**
 * Reads `repository` at the time of the call, so it restores into the instance that `beforeEach`
 * made for the running test.
 */
const restore = (lists: Parameters<typeof testBackup>[0]) =>
  repository.backupService.restoreBackup(testBackup(lists));

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  repository = new RepositoryService();
  games = repository.gamesService;
});

/**
 * This row names game 3 from the start. The league, game night, campaign and challenge below name
 * no game until a test adds `gameId`, `games` or `gamesFilter`.
 */
const play = { id: 1, playDate: '2024-03-07', gameId: 3 };
const challenge = {
  id: 1,
  name: 'Ten',
  region: 'local',
  challengeType: 'x',
  createdBy: '',
  createdDate: '2024-01-01',
  periodStart: '2024-01-01',
  periodEnd: '2024-12-31',
};
const league = {
  id: 1,
  name: 'Winter',
  players: '3',
  numberOfPlaysByGame: 1,
  completed: 0,
  createdDate: '2024-01-01',
};
const metting = { id: 1, name: 'Friday', players: '3', active: 0, finished: 0 };
const campaign = { id: 1, name: 'Saga', completed: 0, createdDate: '2024-01-01' };
const field = { name: 'Sleeves', fieldType: 0, position: 0, icon: 'x' };

test('hidden games stay out of the collection, but not out of the log', async () => {
  const designers = 'Uwe Rosenberg';
  await restore({
    games: [
      { id: 1, name: 'Patchwork', bggId: 163412, designers, addedDate: '2024-01-02 00:00:00' },
      { id: 2, name: 'Hidden', bggId: 5, designers, visible: 0, addedDate: '2024-01-09 00:00:00' },
      { id: 3, name: 'Own design', bggId: 0, artists: 'Rosa', addedDate: '2024-01-02 00:00:00' },
      { id: 4, name: 'Another', addedDate: null },
    ],
  });
  const ids = async (answer: Promise<GameRepository[]>) => (await answer).map(game => game.id);

  // The order is by name: Another, Own design, Patchwork. With hidden games included, Hidden comes
  // second.
  expect(await ids(games.getGames())).toEqual([4, 3, 1]);
  expect(await ids(games.getGames({ onlyVisible: false }))).toEqual([4, 2, 3, 1]);
  expect(await ids(games.getGamesNoVisible())).toEqual([2]);
  // Game 3 has the BGG id 0 and game 4 was given none, so neither passes `bggId <> 0`; game 2
  // would, but is hidden.
  expect(await ids(games.getGamesInBGG())).toEqual([1]);
  // LIKE ignores the case of ASCII letters and the term may stand anywhere: ROS finds Rosenberg
  // among the designers of game 1 and Rosa among the artists of game 3. Game 2 has the same
  // designer but is hidden.
  expect(await ids(games.getGamesByPerson('ROS'))).toEqual([3, 1]);
  // Lookups by id also find hidden games, and an id without a game, here 77, is left out without
  // an error.
  expect(await ids(games.getGamesByIds([2, 1, 77]))).toEqual([1, 2]);
  expect(await ids(games.getGamesByBGGIds([5]))).toEqual([2]);
  expect(await games.getGameById(2)).toMatchObject({ name: 'Hidden' });
});

test('all tags, those of games first', async () => {
  await restore({ games: [{ id: 1, name: 'A' }], plays: [{ ...play, tags: 'y,z' }] });
  await games.updateGameTags(1, ['x', 'y', 'x']);
  expect(await games.getGameById(1)).toMatchObject({ tags: 'x,y' });
  // The game gives x and y, the play y and z. The set keeps the first place of y, which yields x,
  // y, z.
  expect(await games.getAllTags()).toEqual(['x', 'y', 'z']);
  // An empty list is stored as an empty text, which the query for all tags skips, so only the tags
  // of the play remain.
  await games.updateGameTags(1, []);
  expect(await games.getAllTags()).toEqual(['y', 'z']);
});

test('after a merge everything that named the old game names the new one', async () => {
  /** The same log before and after; what has the id 3 without being that game must keep it. */
  const log = (game: number, lists: { before: boolean }) =>
    testBackup({
      games: [
        { id: 3, name: 'Azul' },
        { id: 12, name: 'Azul' },
      ].filter(({ id }) => lists.before || id === 12),
      players: [{ id: 3, name: 'Ana' }],
      plays: [{ ...play, gameId: game, locationId: 3 }],
      lents: [{ id: 1, gameId: game, name: 'Bea', date: '2024-03-08' }],
      finalScoringCategories: [{ id: 1, gameId: game, name: 'Rows' }],
      campaigns: [{ ...campaign, gameId: game }],
      leagues: [{ ...league, games: lists.before ? '12,3,33' : '12,33' }],
      mettings: [{ ...metting, games: `33,${game}` }],
      challenges: [
        { ...challenge, gamesFilter: `${game}` },
        { ...challenge, id: 2, region: 'friends', gamesFilter: '3' },
      ],
      customFields: [
        { ...field, id: 1, entity: 0, selectedGames: `${game}` },
        { ...field, id: 2, entity: 0 },
        { ...field, id: 3, entity: 1, selectedGames: '' },
      ],
      customData: [
        { id: 1, fieldId: 1, value: 'only here', entityId: game },
        ...(lists.before ? [{ id: 2, fieldId: 2, value: 'old', entityId: 3 }] : []),
        { id: 3, fieldId: 2, value: 'new', entityId: 12 },
        { id: 4, fieldId: 3, value: 'of play 3', entityId: 3 },
      ],
    });
  const { backupService } = repository;
  await backupService.restoreBackup(log(3, { before: true }));
  // Merging a game with itself must leave the log as it was. Without the early return, the last
  // step of the merge would delete the very game that should stay.
  await games.mergeGames(12, 12);
  expect(await backupService.getBackup()).toEqual(log(3, { before: true }));
  // In the league, 3 becomes 12 and the 12 already there is not doubled: 12,3,33 turns into 12,33,
  // with 33 untouched because whole ids are compared. For field 2 both games have a value, so the
  // old one goes and the new one stays, while the value of field 1 moves over. The player, the
  // location, the challenge of region friends and the value of field 3, which has another entity,
  // keep their 3.
  await games.mergeGames(3, 12);
  expect(await backupService.getBackup()).toEqual(log(12, { before: false }));
});

test('merged games have each value once, and no empty one replaces another', async () => {
  // Belongs to the old game unless `entityId` is overridden, as the second value below does.
  const value = { fieldId: 1, entityId: 3 };
  await restore({
    games: [
      { id: 3, name: 'Azul' },
      { id: 12, name: 'Azul' },
    ],
    lents: [
      { id: 1, gameId: 3, name: 'Bea', date: '2024-03-08' },
      { id: 2, gameId: 12, name: 'Cleo', date: '2024-02-01' },
    ],
    finalScoringCategories: [
      { id: 1, gameId: 3, name: 'Rows' },
      { id: 2, gameId: 3, name: 'Colours' },
      { id: 3, gameId: 12, name: 'Rows' },
    ],
    plays: [play],
    players: [{ id: 1, name: 'Ana' }],
    playersPlays: [{ id: 1, playId: 1, playerId: 1 }],
    finalScoring: [{ id: 1, categoryId: 1, playerId: 1, points: 7 }],
    customFields: [{ ...field, id: 1, entity: 0 }],
    customData: [
      { ...value, id: 1, value: 'top shelf' },
      { ...value, id: 2, value: '', entityId: 12 },
    ],
  });
  await games.mergeGames(3, 12);
  const log = await repository.backupService.getBackup();
  // Both lent rows end up at game 12, where only the one with the latest date survives: 2024-03-08
  // beats 2024-02-01, although it came from the old game.
  expect(log.lents).toMatchObject([{ name: 'Bea', gameId: 12 }]);
  expect(log.finalScoringCategories.map(({ id, gameId }) => [id, gameId])).toEqual([
    [2, 12],
    [3, 12],
  ]);
  expect(log.finalScoring).toMatchObject([{ categoryId: 3, points: 7 }]);
  // The new game's value is empty, so it is deleted first; the old value then has no rival and
  // moves over.
  expect(log.customData).toMatchObject([{ value: 'top shelf', entityId: 12 }]);
});

// The last column says whether the game stays as a hidden row. The row for nothing holds near
// misses: a play whose own id is 3, league games 13 and 31 that merely contain the digit, and a
// challenge of region friends, whose filter does not count as naming a game.
test.each<[string, Parameters<typeof testBackup>[0], boolean]>([
  ['a play', { plays: [play] }, true],
  ['a campaign', { campaigns: [{ ...campaign, gameId: 3 }] }, true],
  ['a league', { leagues: [{ ...league, games: '12,3' }] }, true],
  ['a game night', { mettings: [{ ...metting, games: '3' }] }, true],
  ['a challenge', { challenges: [{ ...challenge, gamesFilter: '3,4' }] }, true],
  [
    'nothing',
    {
      plays: [{ ...play, id: 3, gameId: 4 }],
      leagues: [{ ...league, games: '13,31' }],
      challenges: [{ ...challenge, region: 'friends', gamesFilter: '3' }],
    },
    false,
  ],
])('a game that leaves the collection, named by %s', async (_, lists, stays) => {
  await restore({
    ...lists,
    games: [{ id: 3, name: 'Azul' }],
    lents: [{ id: 1, gameId: 3, name: 'Bea', date: '2024-03-08' }],
  });
  await games.deleteOrHideGame(3);
  // A game still in use is found by its id with `visible` 0; an unused one is deleted, so the
  // lookup gives null.
  expect(await games.getGameById(3)).toEqual(
    stays ? expect.objectContaining({ visible: 0 }) : null,
  );
  // The lent row goes in both cases, whether the game is hidden or deleted.
  expect(await repository.lentsService.getLents()).toEqual([]);
});

/**
 * The spread sets every status to false, so the statuses that should be true have to come after
 * it.
 */
const item: ItemRef = {
  id: 230802,
  collid: 77,
  type: 'boardgame',
  yearPublished: 2017,
  name: 'Azul',
  lastmodified: '2024-03-07 20:00:00',
  image: 'https://bgg/new.jpg',
  thumbnail: 'https://bgg/new_t.jpg',
  ...eachStatus(() => false),
  own: true,
  wanttoplay: true,
  wishlistpriority: 0,
  average: 7.7,
  rankBoardgame: 80,
  comment: 'from BGG',
  rating: 9,
};
/**
 * Values that must not overwrite the user's own: an empty comment, a rating of 0 and the year
 * 1970.
 */
const unknown = { comment: '', rating: 0, yearPublished: 1970 };
const palette = {
  dominantColor: 'ff0000ff',
  mutedColor: null,
  darkMutedColor: null,
  width: 150,
  height: 200,
};
const web = { urlImage: 'https://bgg/old.jpg', urlThumb: 'https://bgg/old_t.jpg' };
/**
 * Bare file names instead of web addresses mark a picture as the user's own, which an update keeps
 * unless told otherwise.
 */
const file = { urlImage: 'game_1.jpg', urlThumb: 'game_1.jpg' };
const look = { widthImage: 90, dominantColor: 'ffff0000' };
const newPicture = { urlImage: item.image, urlThumb: item.thumbnail };
const newLook = { widthImage: 150, dominantColor: 'ff0000ff' };

// The columns are the title, the stored columns that differ, the arguments of `updateItemRef` and
// the columns expected afterwards. The last two rows differ only in the stored picture: if it
// changes and there is no palette, the old look would be wrong and is reset to 0 and an empty
// text; if it is the same picture, the old width of 90 and its colour still hold.
test.each<[string, Values, Parameters<RepositoryGamesService['updateItemRef']>, Values]>([
  ['everything', {}, [1, item, palette], { notes: 'from BGG', myRating: 9, yearPublished: 2017 }],
  [
    'nothing that BGG does not know',
    {},
    [1, { ...item, ...unknown }, palette],
    { notes: 'mine', myRating: 8, yearPublished: 2016, wanttoplay: 1, bggCollId: 77 },
  ],
  ['a picture of BGG', web, [1, item, palette], { ...newPicture, ...newLook }],
  ['a missing picture', {}, [1, item, palette], { ...newPicture, ...newLook }],
  ['no picture of the user', file, [1, item, palette], { ...file, ...look }],
  [
    'a picture of the user on demand',
    file,
    [1, item, palette, { forceUpdateImage: true }],
    { ...newPicture, ...newLook },
  ],
  ['colours that cannot be measured', web, [1, item, null], { widthImage: 0, dominantColor: '' }],
  ['no colours of the same picture while offline', newPicture, [1, item, null], look],
])('the BGG collection replaces %s', async (_, stored, update, expected) => {
  const mine = { notes: 'mine', myRating: 8, yearPublished: 2016 };
  // `stored` is spread last, so a row of the table can override the defaults.
  await restore({ games: [{ id: 1, name: 'Azul', ...mine, ...look, ...stored }] });
  expect(await games.updateItemRef(...update)).toBe(1);
  // Compares only the columns that the row names; others may differ unnoticed.
  expect(await games.getGameById(1)).toMatchObject(expected);
});
