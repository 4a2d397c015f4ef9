import { beforeEach, expect, test } from 'vitest';
import { reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { UpdateBGGState } from '#/store/update_bgg';
import { performDownloadBGG } from '#/sync/import_bgg';
import { performUploadBGG } from '#/sync/upload_bgg';
import type { Account } from '../../fake_bgg/accounts';
import type { ShortLists } from '../../fake_bgg/short_lists';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: TestServices;
let nora: Account;

beforeEach(async () => {
  app = await testServices(service.newClient);
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'nora', password: 'meeple' }));
  nora = service.bgg.world.accounts.find(({ username }) => username === 'nora') as Account;
  expect(await performDownloadBGG(app)).toBe('completed');
});

const questions: string[] = [];
const upload = async () => {
  questions.length = 0;
  return performUploadBGG(app, async question => {
    questions.push(question);
    return true;
  });
};
const count = async () => ({
  games: (await app.repository.gamesService.getGames()).length,
  plays: (await app.repository.playsService.getAllPlays()).length,
  entriesThere: nora.collection.length,
  playsThere: nora.plays.length,
});

test.each<[string, Partial<ShortLists>]>([
  ['empty', {}],
  ['short', { keep: 3 }],
  ['short, and counts what is missing,', { keep: 3, isCounted: true }],
])('a list that is once %s changes nothing here or there', async (_, lists) => {
  const before = await count();
  for (const work of [() => performDownloadBGG(app), upload]) {
    for (const of of ['collection', 'plays'] as const) {
      service.bgg.shorten({ ...lists, of });
      expect(await work()).toBe('completed');
      expect(await count()).toEqual(before);
      expect(questions).toEqual([]);
    }
  }
});

test('what BGG counts for good without listing it keeps nobody from import, upload and comparison', async () => {
  nora.plays.pop();
  nora.collection.pop();
  Object.assign(nora, { unlistedPlays: 1, unlistedItems: 1 });
  const before = await count();
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await upload()).toBe('completed');
  await reloadInfoForUpdateBGG(app);
  const { updateBGG } = app.store.getState();
  expect([updateBGG.logged, UpdateBGGState.hasSameEntries(updateBGG)]).toEqual([true, true]);
  expect([await count(), questions]).toEqual([before, []]);
});

test('what two answers in a row lack is gone', async () => {
  nora.plays = nora.plays.slice(0, 3);
  expect(await upload()).toBe('completed');
  expect(questions).toHaveLength(1);
  expect((await count()).plays).toBe(3);
});
