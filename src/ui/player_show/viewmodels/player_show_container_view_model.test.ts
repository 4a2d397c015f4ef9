import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { updatePlayers } from '#/lists/players';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayerState } from '#/models/player_state';
import { testBackup } from '#/services/test_backup';
import { LoadCurrentPlayerAction, LoadCurrentPlayerOnlyPlaysAction } from '#/store/current_player';
import { PlayerShowContainerViewModel } from './player_show_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
let page: ReturnType<typeof PlayerShowContainerViewModel.operations>;

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Attic' }],
      players: [{ name: 'Ana' }, { name: 'Ben', me: 1 }, { name: 'Anna' }],
      plays: [
        { gameId: 1, playDate: '2019-01-01' },
        { gameId: 1, playDate: '2024-03-01', quantity: 2 },
        { gameId: 2, playDate: '2024-03-10 20:00:00' },
        { gameId: 2, playDate: '2024-03-09', noInStats: 1 },
      ],
      playersPlays: [
        { playId: 1, playerId: 3 },
        { playId: 2, playerId: 1, winner: 1 },
        { playId: 2, playerId: 2 },
        { playId: 3, playerId: 1 },
        { playId: 4, playerId: 1 },
      ],
    }),
  );
  await updatePlayers(app);
  page = PlayerShowContainerViewModel.operations(app);
});
afterEach(() => {
  vi.useRealTimers();
});

const shown = () => PlayerShowContainerViewModel.select(app.store.getState());
const playIds = () => shown().plays.map(({ id }) => id);
const named = (name: string) =>
  app.store.getState().players.players.find(player => player.name === name) as PlayerState;
const show = (name: string) => {
  app.store.dispatch(LoadCurrentPlayerAction(named(name)));
  return page.reloadData();
};

test('the figures leave out what is not for statistics, the list of plays has everything', async () => {
  await show('Ana');
  expect(shown()).toMatchObject({ infoPlayer: { playsCount: 3, playsWin: 2 }, hIndex: 1 });
  expect(shown().rangeDates.at(-1)?.infoPlayer).toMatchObject({ playsCount: 3, playsWin: 2 });
  expect(playIds()).toEqual([3, 4, 2]);

  page.changeGamesSort('NAME');
  expect(shown().infoGames.map(({ game }) => game.name)).toEqual(['Attic', 'Harbour']);

  app.store.dispatch(LoadCurrentPlayerOnlyPlaysAction());
  await page.changePeriod({ ...PlayRangeState.init(), playRange: 'ALL' });
  expect(shown()).toMatchObject({ infoPlayer: { playsCount: 4, playsWin: 0 } });
  expect(playIds()).toEqual([3, 4, 2, 1]);
});

test('late figures of one player do not reach the page of the next', async () => {
  const late = show('Ana');
  app.store.dispatch(LoadCurrentPlayerAction(named('Ben')));
  await late;
  expect(shown()).toMatchObject({ player: { name: 'Ben' }, infoPlayer: null, plays: [] });
});

test('whoever comes back from the page of another player finds the first one again', async () => {
  await show('Ana');
  const [play] = shown().plays;
  if (!play) throw new Error('There is no play');
  const back = page.openPlay(play);
  app.store.dispatch(LoadCurrentPlayerAction(named('Ben')));
  app.navigator.pop();
  await back;
  expect(shown()).toMatchObject({ player: { name: 'Ana' }, infoPlayer: { playsCount: 3 } });
});

test('two entries for one person become one, unless both were at one table', async () => {
  await show('Ana');
  expect(await page.canMerge(named('Ana'), named('Ben'))).toBe(false);
  expect(await page.canMerge(named('Ana'), named('Ana'))).toBe(false);
  expect(await page.canMerge(named('Ana'), named('Anna'))).toBe(true);
  await page.merge(named('Ana'), named('Anna'));
  await page.changePeriod({ ...PlayRangeState.init(), playRange: 'ALL' });
  expect(playIds()).toEqual([3, 4, 2, 1]);
  expect(app.store.getState().players.players.map(({ name }) => name)).toEqual(['Ana', 'Ben']);
});

test('a new photo takes the place of the old one, also among the files', async () => {
  await show('Ana');
  const photos = async () => (await app.files.getImages()).map(({ name }) => name);
  await page.savePhoto(named('Ana'), new Blob(['first']));
  const [first] = await photos();
  expect(shown()).toMatchObject({ player: { image: first }, infoPlayer: { playsCount: 3 } });

  vi.setSystemTime(new Date('2024-03-10T12:00:01'));
  await page.savePhoto(named('Ana'), new Blob(['second']));
  expect(await photos()).toEqual([shown().player?.image]);
  await page.savePhoto(named('Ana'), null);
  expect([await photos(), shown().player?.image]).toEqual([[], null]);
});

test('the plays of a deleted player stay', async () => {
  await page.deletePlayer(named('Anna'));
  expect(named('Anna')).toBeUndefined();
  expect(await app.repository.playsService.getAllPlayIds()).toHaveLength(4);
});
