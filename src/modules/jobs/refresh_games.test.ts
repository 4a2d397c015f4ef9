/*
 * Runs the refresh jobs against a test BGG and compares the rows of the log with its world. The
 * same three games are restored before each test: one linked, one linked expansion with an own
 * photo, and one without a link, which the refreshes must leave alone. Ratings and makers come
 * from the daily refresh or the one the user starts, names and covers from the collection.
 */
import { beforeEach, expect, test } from 'vitest';
import { ObjectType } from '#/models/enumerations';
import { performUpdateNamesAndImagesCollectionFromBGG } from '#/modules/jobs/names_and_images';
import {
  performUpdateDatabaseDailyFromBGG,
  performUpdateWeightAndAverageFromBGG,
} from '#/modules/jobs/refresh_games';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { testBackup } from '#/services/backup/test_backup';
import { bggForTests } from '../../../fake_bgg/test_bgg';

/**
 * One `service` serves the whole file, while the app is made anew for each test. What a test
 * changes in `service.bgg` may therefore reach the tests after it.
 */
const service = await bggForTests();
let app: TestServices;

const addedDate = '2024-01-01 00:00:00';
/**
 * An own cover that is already measured. The ratings refresh must keep all three values; the names
 * refresh replaces the cover and sets the width back to 0.
 */
const photo = { urlThumb: 'game_2.jpg', urlImage: 'game_2.jpg', widthImage: 90 };

beforeEach(async () => {
  app = await testServices(service.newClient);
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { name: 'Mine', bggId: 9, notes: 'mine', average: 1, addedDate },
        { name: 'An expansion', bggId: 10, addedDate, ...photo },
        { name: 'Private', bggId: 0, average: 9, addedDate },
      ],
    }),
  );
});

const getGames = () => app.repository.gamesService.getGamesByIds([1, 2, 3]);
const onBgg = (id: number) => service.bgg.world.games.get(id);

test('every day the games get new ratings, and BGG’s word on who made them', async () => {
  // A job that the user has started does not hold it back.
  app.progress.changeWorkingInBackground(true);
  // Goes through reportAtEnd without runJob, which would answer 'busy' here.
  await performUpdateDatabaseDailyFromBGG(app);
  const [game, expansion] = [onBgg(9), onBgg(10)];
  const fresh = { average: game?.average, averageweight: game?.weight, rankBoardgame: game?.rank };
  expect(await getGames()).toMatchObject([
    { name: 'Mine', notes: 'mine', expansion: 0, ...fresh },
    { expansion: 1, average: expansion?.average, ...photo },
    { average: 9 },
  ]);

  const { objectsService } = app.repository;
  const makers = async () => {
    const objects = await Promise.all(ObjectType.map(type => objectsService.getObjectBy(type)));
    return objects.map(list => list.map(({ objectId }) => objectId).sort((a, b) => a - b));
  };
  // A maker of both games counts once. The comparator is needed because sort() alone compares
  // numbers as text and puts 10 before 9.
  const ids = (kind: 'designers' | 'artists' | 'publishers') =>
    [...new Set([game, expansion].flatMap(each => each?.[kind].map(({ id }) => id) ?? []))].sort(
      (a, b) => a - b,
    );
  // In the order of ObjectType, since `makers` gives one list per type.
  const expected = [ids('designers'), ids('artists'), ids('publishers')];
  expect(await makers()).toEqual(expected);
  // A second run must not add the same makers again.
  await performUpdateDatabaseDailyFromBGG(app);
  expect(await makers()).toEqual(expected);
});

test('without BGG the daily refresh is silent; one that the user wanted says so', async () => {
  // The failures have to last for both refreshes below.
  service.bgg.next({ match: '/xmlapi2/thing', status: 500, times: 9 });
  const before = await getGames();
  await performUpdateDatabaseDailyFromBGG(app);
  expect(app.progress.progress.title).toBe('');
  expect(await performUpdateWeightAndAverageFromBGG(app)).toBe('failed');
  expect(app.progress.progress.failed).toBe(true);
  expect(await getGames()).toEqual(before);

  service.bgg.reset();
  expect(await performUpdateWeightAndAverageFromBGG(app)).toBe('completed');
  // An empty object matches whatever the row holds, so the expansion is not checked here. The
  // unlinked game keeps its own average of 9.
  expect(await getGames()).toMatchObject([{ average: onBgg(9)?.average }, {}, { average: 9 }]);
});

test('names and covers come from the collection on BGG, also in place of own ones', async () => {
  expect(await performUpdateNamesAndImagesCollectionFromBGG(app)).toBe('completed');
  const cover = (id: number) => `${service.bgg.address}/img/thumbnail/${id}.png`;
  expect(await getGames()).toMatchObject([
    { name: onBgg(9)?.name, urlThumb: cover(9), notes: 'mine' },
    { name: onBgg(10)?.name, urlThumb: cover(10), widthImage: 0 },
    { name: 'Private' },
  ]);
  // The file of the own one is of no use any more.
  expect(await app.repository.pendingService.getPending('deleteFile')).toEqual(['game_2.jpg']);
});

test('of two editions in the collection, the game gets the name of the one that it shows', async () => {
  const copies = service.bgg.world.accounts[0]?.collection.filter(({ gameId }) => gameId === 1);
  for (const copy of copies ?? []) copy.edition = `Edition ${copy.collid}`;
  // Without this check, the loop below would pass without testing anything if the world had no
  // such copies.
  expect(copies).toHaveLength(2);
  for (const { collid: bggCollId, edition } of copies ?? []) {
    // Links the first game, restored with BGG id 9, to game 1 and to one particular copy. Both
    // copies share the BGG id, so bggCollId has to decide which name is taken.
    await app.repository.importService.updateGames([[1, { bggId: 1, bggCollId }]]);
    await performUpdateNamesAndImagesCollectionFromBGG(app);
    expect(await getGames()).toMatchObject([{ name: edition }, {}, {}]);
  }
});

test.each([
  ['ratings', performUpdateWeightAndAverageFromBGG],
  ['names', performUpdateNamesAndImagesCollectionFromBGG],
])(
  'no %s are refreshed while no game is linked to BGG, and the user hears why',
  async (_, refresh) => {
    // The ratings job fails after its run, because refreshGames gives 0; the names job fails
    // inside its transaction. Both throw a JobError, whose text becomes the subtitle.
    await app.repository.backupService.restoreBackup(testBackup({ games: [{ name: 'Private' }] }));
    expect(await refresh(app)).toBe('failed');
    expect(app.progress.progress.subtitle).toBe(app.texts.text('no_linked_games_msg'));
  },
);
