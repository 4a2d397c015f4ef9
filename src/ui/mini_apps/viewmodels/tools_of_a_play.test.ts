/*
 * Runs the counters that can be opened from a play against a restored backup, and compares what
 * the page shows with what was stored. The plays are read again through PlaysModule for this, so a
 * change that reached just the page would be noticed. Points, team points, score sheets and life
 * points have their own tests, and one test follows the points to a fake BGG.
 */
import { beforeEach, expect, test } from 'vitest';
import type { App } from '#/app/app';
import { openPage, testApp } from '#/app/test_app';
import { eventually } from '#/async/test_eventually';
import type { PlayState } from '#/models/play_state';
import { testServices } from '#/modules/jobs/test_services';
import { PlaysModule } from '#/modules/plays_module';
import type { HttpRequest } from '#/platform/http_client';
import { testBackup } from '#/services/backup/test_backup';
import { fromJson, toJson } from '#/store/app_document';
import { UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { LifePointsViewModel } from '#/ui/mini_apps/viewmodels/life_points_view_model';
import { NekoSyndicatePointsViewModel } from '#/ui/mini_apps/viewmodels/neko_syndicate_points_view_model';
import { PointsViewModel } from '#/ui/mini_apps/viewmodels/points_view_model';
import { startBggForTests } from '../../../../fake_bgg/with_relay';

let app: Awaited<ReturnType<typeof testApp>>;

/**
 * The second player of the backup, and therefore id 2. Several rows may share this id, so results
 * have to be told apart by row and not by player.
 */
const ANONYMOUS = 2;

// Play 1 has Ana with 7 points and two anonymous rows without a score, where Ana and the first of
// the two are marked as winners. Play 2 has Ana alone. Play 3 has three anonymous rows in the
// teams 1, 1 and 2.
beforeEach(async () => {
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Mancala' }],
      players: [{ name: 'Ana' }, { name: '', isAnonymous: 1 }],
      plays: [1, 2, 3].map(() => ({ playDate: '2024-03-07 20:00:00', gameId: 1 })),
      playersPlays: [
        { playId: 1, playerId: 1, score: 7, winner: 1 },
        { playId: 1, playerId: ANONYMOUS, winner: 1 },
        { playId: 1, playerId: ANONYMOUS },
        { playId: 2, playerId: 1 },
        ...[1, 1, 2].map(team => ({ playId: 3, playerId: ANONYMOUS, team })),
      ],
    }),
  );
});

const read = async (id: number) => (await PlaysModule.getPlaysById(app, id)) as PlayState;
const openPlay = async (id: number) => openPage(app, '/play', await read(id));
/**
 * A missing winner mark is read as false, so the expectations need not tell null from false.
 */
const results = async (id: number) =>
  (await read(id)).players.map(({ score, winner }) => [score, winner ?? false]);

test('every tap counts, for the one whose counter it is', async () => {
  const page = await openPlay(1);
  const points = PointsViewModel.operations(page);
  const shown = () => PointsViewModel.select(page.store.getState()).standings;
  const before = shown();
  const [, first, second] = before;
  if (!first || !second) throw new Error('Nobody plays');
  // The taps are not awaited, and all three pass the same old standing without a score. The sum 5
  // + 5 - 1 = 9 comes out only if each tap starts from the current score and not from the one in
  // the standing.
  const taps = [5, 5, -1].map(amount => points.onChangeScore(first, amount));
  // Read before any tap has been awaited: the page shows the sum at once. The third player has the
  // 0 that came with the first tap.
  expect(shown().map(({ result }) => result.score)).toEqual([7, 9, 0]);
  await Promise.all([...taps, points.onChangeScore(second, -5)]);
  // A player whose points have changed is no longer the winner.
  expect(await results(1)).toEqual([
    [7, true],
    [9, false],
    [-5, false],
  ]);

  // The scores 9 and -5 differ from the earlier ones, so both rows go back to no score and their
  // old winner mark. Ana still has 7 and is left alone.
  await points.onRestore(before);
  expect(await results(1)).toEqual([
    [7, true],
    [null, true],
    [null, false],
  ]);
});

test('BGG hears of the points when the counters are put away', async () => {
  const service = await startBggForTests();
  // Collects requests that carry a form and passes each request on to the real client of the fake
  // service, so the upload can be counted without being changed.
  const sent: HttpRequest[] = [];
  const services = await testServices(() => {
    const client = service.newClient();
    return {
      ...client,
      send(request) {
        if (request.form) sent.push(request);
        return client.send(request);
      },
    };
  });
  services.store.dispatch(
    UsernameCollectionBGGAction({ username: 'newcomer', password: 'meeple' }),
  );
  await services.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Mancala', bggId: 3 }],
      players: [{ name: 'Ana' }],
      plays: [{ playDate: '2024-03-07 20:00:00', gameId: 1 }],
      playersPlays: [{ playId: 1, playerId: 1 }],
    }),
  );
  const play = await PlaysModule.getPlaysById(services, 1);
  const page = openPage(services, '/play', play as PlayState);
  const points = PointsViewModel.operations(page);
  const [ana] = PointsViewModel.select(page.store.getState()).standings;
  // Each tap is awaited, so its change is complete before the next one starts. The standing stays
  // the one from before the first tap, yet the score climbs to 20.
  for (let taps = 0; ana && taps < 20; taps++) await points.onChangeScore(ana, 1);
  await points.onLeave();
  const onBgg = () => service.bgg.world.accounts[1]?.plays;
  // The upload may still be under way when onLeave is done, so the account is looked at until the
  // play arrives.
  await eventually(() => expect(onBgg()).toMatchObject([{ players: [{ score: '20' }] }]));
  // Twenty taps lead to one form, since the changes wait for the upload that onLeave asks for.
  expect(sent).toHaveLength(1);
  await service.close();
});

test('a team counts together', async () => {
  const page = await openPlay(3);
  const { standings } = PointsViewModel.select(page.store.getState());
  // Three rows make two standings, because the two rows of team 1 are counted as one.
  expect(standings).toHaveLength(2);
  const [team] = standings;
  if (!team) throw new Error('Nobody plays');
  const points = PointsViewModel.operations(page);
  await points.onChangeScore(team, 5);
  // Both rows of team 1 get the full 5, not a share of it. Team 2 had no score and gets 0.
  expect((await results(3)).map(([score]) => score)).toEqual([5, 5, 0]);
  // Nor does the 0 stay that the other team got with it.
  await points.onRestore(standings);
  expect((await results(3)).map(([score]) => score)).toEqual([null, null, null]);
});

test('a score sheet fills in the score of its player, and of nobody else', async () => {
  const page = await openPlay(1);
  const shown = (view: App) => NekoSyndicatePointsViewModel.select(view.store.getState()).players;
  const sheets = NekoSyndicatePointsViewModel.operations(page);
  // The second row of play 1, an anonymous winner without a score. The other anonymous row has the
  // same player id, so it would show if a score were stored by player.
  const result = shown(page)[1]?.result;
  if (!result) throw new Error('Nobody plays');
  // The three entries start together, and two of them touch the same level. None may overwrite
  // another: 3, 1 and 6 have to end up on one sheet.
  await Promise.all([
    sheets.onChangeLevel(result, 'level1', { byDeliver: 3 }),
    sheets.onChangeLevel(result, 'level1', { emptyCard: 1 }),
    sheets.onChangeMission(result, 'mission2', 6),
  ]);
  // The total of 10 reaches one row. Its winner mark stays, because an entry on a sheet changes
  // nothing but the score, unlike a tap on the points counter.
  expect(await results(1)).toEqual([
    [7, true],
    [10, true],
    [null, false],
  ]);

  // The sheets outlive a restart, and those of another play.
  const other = await openPlay(2);
  const [elsewhere] = shown(other);
  if (!elsewhere) throw new Error('Nobody plays');
  await NekoSyndicatePointsViewModel.operations(other).onChangeMission(
    elsewhere.result,
    'mission1',
    1,
  );
  // Writing the state to JSON and reading it back takes the place of a restart.
  const { miniApps } = fromJson(toJson(app.store.getState())).state;
  expect(miniApps.nekoSyndicatePointMiniApp).toEqual(
    app.store.getState().miniApps.nekoSyndicatePointMiniApp,
  );
  // Play 1 is opened anew after an entry in play 2, and its sheet still has both counts of the
  // level and the mission.
  expect(shown(await openPlay(1))[1]?.sheet).toMatchObject({
    level1: { byDeliver: 3, emptyCard: 1 },
    mission2: 6,
  });
});

test('life points belong to their play until somebody counts in another one', async () => {
  const [page, other] = await Promise.all([openPlay(1), openPlay(2)]);
  const life = (view: App) => LifePointsViewModel.select(view.store.getState()).life;
  // Selecting the players creates the life counter, so it can be read and configured only after
  // that. Each player then starts with 20.
  const start = (view: App) => {
    const { onSelectPlayers, onConfigure } = LifePointsViewModel.operations(view);
    onSelectPlayers(LifePointsViewModel.select(view.store.getState()).playPlayers);
    const chosen = life(view);
    if (chosen) onConfigure(chosen, { showLifeSecondary: false, main: 20, secondary: 0 });
  };
  const lives = (view: App) => life(view)?.players.map(({ lifeHero }) => lifeHero);

  start(page);
  // The 2 is a position in the list, not a player id: the third player drops from 20 to 15.
  LifePointsViewModel.operations(page).onChangeMainLife(2, -5);
  expect(lives(page)).toEqual([20, 20, 15]);
  // Looking into the tool elsewhere loses nothing.
  expect([life(other), life(app)]).toEqual([null, null]);
  expect(lives(page)).toEqual([20, 20, 15]);
  start(other);
  // Play 2 has one player, hence the single 20. Starting there replaced the counter of play 1,
  // whose page now has none.
  expect([lives(other), life(page)]).toEqual([[20], null]);
});
