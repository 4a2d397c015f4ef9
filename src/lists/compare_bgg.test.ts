import { beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { BGGService } from '#/bggapi/bgg_service';
import { clearInfoForUpdateBGG, reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { testBackup } from '#/services/backup/test_backup';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  const started = await testApp();
  const bgg = new BGGService({
    createHttpClient: service.newClient,
    cache: started.repository.cacheService,
    games: started.repository.gamesService,
    pause: async () => {},
  });
  app = { ...started, bgg };
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour', bggId: 900 },
        { id: 2, name: 'Entered by hand', bggId: 0 },
        { id: 3, name: 'Hidden', bggId: 901, visible: 0 },
      ],
      plays: [
        { id: 1, gameId: 1, playDate: '2024-03-01', bggPlayId: 77 },
        { id: 2, gameId: 2, playDate: '2024-03-01', bggPlayId: 0 },
        { id: 3, gameId: 3, playDate: '2024-03-01' },
      ],
    }),
  );
});

const compared = () => {
  const { items, playsRef, games, plays, logged, loading } = app.store.getState().updateBGG;
  return {
    ...{ logged, loading, items: items.length, playsRef: playsRef.length },
    games: games.map(({ id }) => id),
    plays: plays.map(({ id }) => id),
  };
};
const nothing = { logged: false, loading: false, items: 0, playsRef: 0, games: [], plays: [] };

const connect = (password: string) => {
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'nora', password }));
  app.store.dispatch(LoggedBGGAction(true));
};

test('puts the account’s games and plays beside those of the log', async () => {
  connect('meeple');
  const done = reloadInfoForUpdateBGG(app);
  expect(compared()).toMatchObject({ loading: true });
  await done;
  const all = { ...nothing, logged: true, items: 60, playsRef: 45, games: [1], plays: [3, 1] };
  expect(compared()).toEqual(all);

  clearInfoForUpdateBGG(app);
  expect(compared()).toEqual(nothing);
});

test('says nothing of an account whose lists BGG does not give', async () => {
  connect('meeple');
  await reloadInfoForUpdateBGG(app);
  service.bgg.next({ match: '/xmlapi2/plays', status: 404, times: 99 });
  await reloadInfoForUpdateBGG(app);
  expect(compared().logged).toBe(false);
});

test('compares nothing when BGG does not know the password', async () => {
  connect('wrong');
  await reloadInfoForUpdateBGG(app);
  expect(compared()).toEqual(nothing);
});

test('shows anybody’s entries without signing in', async () => {
  await reloadInfoForUpdateBGG(app, { fakeUser: 'nora' });
  expect(compared()).toMatchObject({ logged: true, items: 60, playsRef: 45 });
  expect(service.bgg.requests.some(({ method }) => method === 'POST')).toBe(false);
});

test('does not look busy for ever after a failure', async () => {
  vi.spyOn(app.repository.playsService, 'getAllPlays').mockRejectedValue(new Error('Broken'));
  await expect(reloadInfoForUpdateBGG(app, { fakeUser: 'nora' })).rejects.toThrow('Broken');
  expect(compared()).toEqual(nothing);
});
