/*
 * Plays sequences of actions through the reducer of the tools and checks the resulting state:
 * which games belong to a tool, how life points change by position, and how score sheets replace
 * one another.
 */
import { expect, test } from 'vitest';
import { NekoSyndicatePointPlayerMiniAppState } from '#/models/miniapps/neko_syndicate_point_mini_app_state';
import { testPlayer } from '#/models/test_records';
import {
  AddGameToMiniAppAction,
  ChangePlayerNekoSyndicateMiniAppAction,
  LoadHeroLifePointMiniAppAction,
  LoadPlayersLifePointMiniAppAction,
  LoadSecondaryLifePointMiniAppAction,
  MiniAppsState,
  miniAppsStateReducer,
  RemoveGameToMiniAppAction,
} from '#/store/mini_apps';

/**
 * Applies the actions from left to right, beginning with a fresh initial state on each call, so no
 * test step inherits anything from an earlier one.
 */
const after = (...actions: Parameters<typeof miniAppsStateReducer>[1][]) =>
  actions.reduce(miniAppsStateReducer, MiniAppsState.init());

test('the user adds games to a tool and takes them away again', () => {
  const game = (miniAppId: string, bggId: number) => ({ miniAppId, bggId });
  // The second 13 for dice is ignored, while the same id under life counts separately.
  const added = [game('dice', 13), game('dice', 13), game('life', 13), game('dice', 14)].map(
    entry => AddGameToMiniAppAction(entry),
  );
  expect(after(...added).miniAppGames.miniApps).toEqual([
    { miniAppId: 'dice', bggIds: [13, 14] },
    { miniAppId: 'life', bggIds: [13] },
  ]);
  // A tool whose last game is taken away keeps its entry, with an empty list.
  expect(
    after(...added, RemoveGameToMiniAppAction(game('life', 13))).miniAppGames.miniApps,
  ).toEqual([
    { miniAppId: 'dice', bggIds: [13, 14] },
    { miniAppId: 'life', bggIds: [] },
  ]);
});

test('life points and score sheets tell players apart who share a name', () => {
  // The same object sits at both positions, so only a change by position can tell the two apart.
  const anonymous = { player: testPlayer(4), lifeHero: 10, lifeSecondary: 0 };
  const hit = LoadHeroLifePointMiniAppAction({ position: 1, amount: -11 });
  const life = after(
    LoadPlayersLifePointMiniAppAction({
      playId: 5,
      players: [anonymous, anonymous],
      showLifeSecondary: true,
      configured: true,
    }),
    hit,
    LoadSecondaryLifePointMiniAppAction({ position: 0, amount: 3 }),
  ).lifePointMiniApp;
  // The hit takes position 1 from 10 to 10 - 11 = -1: points may fall below zero. Position 0 gains
  // 3 secondary points and keeps its 10.
  expect(life?.players.map(entry => [entry.lifeHero, entry.lifeSecondary])).toEqual([
    [10, 3],
    [-1, 0],
  ]);
  // Without loaded life points there is nobody to hit, and the state stays as it was.
  expect(after(hit)).toEqual(MiniAppsState.init());

  const sheet = (resultId: number, mission1: number) => ({
    ...NekoSyndicatePointPlayerMiniAppState.init(resultId),
    mission1,
  });
  // The second sheet for result 8 replaces the first and moves to the end, behind that of result
  // 9.
  const entered = [sheet(8, 1), sheet(9, 2), sheet(8, 3)];
  expect(
    after(...entered.map(each => ChangePlayerNekoSyndicateMiniAppAction(each)))
      .nekoSyndicatePointMiniApp,
  ).toEqual([sheet(9, 2), sheet(8, 3)]);
});
