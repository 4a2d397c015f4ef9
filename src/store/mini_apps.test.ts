import { expect, test } from 'vitest';
import { testPlayer } from '#/models/test_records';
import {
  AddGameToMiniAppAction,
  ChangePlayerMissionNekoSyndicateMiniAppAction,
  ChangePlayerNekoSyndicateMiniAppAction,
  LoadAllHeroLifePointMiniAppAction,
  LoadHeroLifePointMiniAppAction,
  LoadPlayersLifePointMiniAppAction,
  LoadPlayersNekoSyndicateMiniAppAction,
  LoadPlayIdLifePointMiniAppAction,
  LoadSecondaryLifePointMiniAppAction,
  MiniAppsState,
  miniAppsStateReducer,
  RemoveGameToMiniAppAction,
} from '#/store/mini_apps';

const after = (...actions: Parameters<typeof miniAppsStateReducer>[1][]) =>
  actions.reduce(miniAppsStateReducer, MiniAppsState.init());

test('the user adds games to a tool and takes them away again', () => {
  const game = (miniAppId: string, bggId: number) => ({ miniAppId, bggId });
  const added = [game('dice', 13), game('dice', 13), game('life', 13), game('dice', 14)].map(
    entry => AddGameToMiniAppAction(entry),
  );
  expect(after(...added).miniAppGames.miniApps).toEqual([
    { miniAppId: 'dice', bggIds: [13, 14] },
    { miniAppId: 'life', bggIds: [13] },
  ]);
  expect(
    after(...added, RemoveGameToMiniAppAction(game('life', 13))).miniAppGames.miniApps,
  ).toEqual([
    { miniAppId: 'dice', bggIds: [13, 14] },
    { miniAppId: 'life', bggIds: [] },
  ]);
});

test('life points change for one player or for all, and outlive their play', () => {
  const players = [1, 2].map(id => ({ player: testPlayer(id), lifeHero: 10, lifeSecondary: 0 }));
  const start = LoadPlayersLifePointMiniAppAction({ playId: 5, players, showLifeSecondary: true });
  const points = (...actions: Parameters<typeof after>) =>
    after(...actions).lifePointMiniApp?.players.map(entry => [entry.lifeHero, entry.lifeSecondary]);

  const hit = LoadHeroLifePointMiniAppAction({ playerId: 2, amount: -11 });
  const heal = LoadSecondaryLifePointMiniAppAction({ playerId: 1, amount: 3 });
  expect(points(start, hit, heal)).toEqual([
    [10, 3],
    [-1, 0],
  ]);
  expect(points(start, hit, LoadAllHeroLifePointMiniAppAction(20))).toEqual([
    [20, 0],
    [20, 0],
  ]);
  expect(after(start, LoadPlayIdLifePointMiniAppAction()).lifePointMiniApp).toEqual({
    playId: null,
    players,
    showLifeSecondary: true,
    configured: false,
  });
  expect(after(hit)).toEqual(MiniAppsState.init());
});

test('a score sheet changes one cell of one player', () => {
  const level = {
    byDeliver: 0,
    completedCard: 0,
    sushiNoDeliver: 0,
    cardAnyDeliver: 0,
    emptyCard: 0,
  };
  const sheet = {
    level1: level,
    level2: level,
    level3: level,
    level4: level,
    mission1: 0,
    mission2: 0,
    mission3: 0,
  };
  const players = [1, 2].map(id => ({ player: testPlayer(id), ...sheet }));
  const counts = { ...level, emptyCard: 2 };
  const state = after(
    LoadPlayersNekoSyndicateMiniAppAction({ playId: 5, players }),
    ChangePlayerNekoSyndicateMiniAppAction({ playerId: 2, level: 3, counts }),
    ChangePlayerMissionNekoSyndicateMiniAppAction({ playerId: 2, mission: 1, value: 7 }),
  );
  expect(state.nekoSyndicatePointMiniApp?.players).toEqual([
    players[0],
    { ...players[1], level3: counts, mission1: 7 },
  ]);
});
