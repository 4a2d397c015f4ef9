import { beforeEach, expect, test } from 'vitest';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { UsernameCollectionBGGAction } from '#/store/collection_bgg';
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
  return performUploadBGG(
    app,
    async () => true,
    async question => {
      questions.push(question);
      return true;
    },
  );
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
