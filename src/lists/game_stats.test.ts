/*
 * Compares the statistics of a game with figures counted the slow way from the same demo log. The
 * log is restored into a test app, the game's page is opened, and its view model is read and
 * checked player by player. Pages of two plays are then opened above it, to see that they give the
 * statistics of their own game and do not disturb those below.
 */
import { expect, test } from 'vitest';
import { openPage, readAll, testApp } from '#/app/test_app';
import { GameState } from '#/models/game_state';
import { PlaysModule } from '#/modules/plays_module';
import { chance } from '#/services/demo/chance';
import { createDemoLog } from '#/services/demo/demo_log';
import {
  GameStatsViewModel,
  PlayStatsViewModel,
} from '#/ui/widgets/statistics/viewmodels/game_stats_view_model';

const GAME = 1;
const factions = ['Elves', 'Dwarves', 'Orcs'];

/** Every result says which faction it was played with, also those of other games. */
function createLog(seed: number) {
  // The seed picks the factions and also sets the number of games, so seeds 1 to 3 give logs with
  // 9, 10 and 11 games.
  const luck = chance(seed);
  const log = createDemoLog({ games: 8 + seed, plays: 150, lastDay: '2024-06-30' });
  const field = {
    defaultData: factions.join(','),
    format: null,
    selectedGames: '',
    icon: 'info',
    infoInListForPlayers: 0,
    numberOfPlayers: null,
    entity: 2,
  };
  // Each result gets three values with ids 3n, 3n + 1 and 3n + 2, which cannot collide: result 4
  // takes 12, 13 and 14. The Ship field is selected for game 2 but has "Elves" everywhere, so
  // counting it for game 1 would spoil the figures of that faction.
  return {
    ...log,
    customFields: [
      { ...field, id: 1, name: 'Faction', fieldType: 5, position: 1 },
      { ...field, id: 2, name: 'Mood', fieldType: 1, position: 2 },
      { ...field, id: 3, name: 'Ship', fieldType: 5, position: 3, selectedGames: '2' },
    ],
    customData: log.playersPlays.flatMap(({ id, playId }) => [
      { id: 3 * id, fieldId: 1, entityId: playId, playerId: id, value: luck.pick(factions) },
      { id: 3 * id + 2, fieldId: 3, entityId: playId, playerId: id, value: 'Elves' },
      { id: 3 * id + 1, fieldId: 2, entityId: playId, playerId: id, value: 'good' },
    ]),
  };
}

test.each([1, 2, 3])('every figure agrees with a slow count, log %i', async seed => {
  const log = createLog(seed);
  const app = await testApp();
  await app.repository.backupService.restoreBackup(log);
  const row = await app.repository.gamesService.getGameById(GAME);
  if (!row) throw new Error('There is no such game');
  const game = openPage(app, '/game', { game: GameState.fromRepository(row), local: true });
  // The statistics are missing from the state until the view model has been read.
  await readAll(game, GameStatsViewModel);
  const { stats } = GameStatsViewModel.select(game.store.getState());
  if (!stats) throw new Error('There are no statistics');

  const plays = log.plays.filter(({ gameId }) => gameId === GAME);
  // Flattens the plays into one entry per result, with the quantity of its play. In the custom
  // data `playerId` holds the id of the result, not that of the player, so the faction is looked
  // up by `result.id`.
  const results = plays.flatMap(({ id, quantity }) =>
    log.playersPlays
      .filter(({ playId }) => playId === id)
      .map(result => ({
        ...result,
        quantity,
        faction: log.customData.find(
          ({ fieldId, playerId }) => fieldId === 1 && playerId === result.id,
        )?.value,
      })),
  );
  const people = log.players.filter(({ isAnonymous, isAutoma }) => !isAnonymous && !isAutoma);
  // Adds up quantities instead of rows: two results from plays with quantities 1 and 3 count as 4.
  const count = (own: typeof results) => own.reduce((total, { quantity }) => total + quantity, 0);
  const won = (own: typeof results) => own.filter(({ winner }) => winner === 1);
  // Guards against a log with so few results that the checks below would pass without proving
  // much.
  expect(results.length).toBeGreaterThan(20);

  expect(stats.plays.map(({ playDate }) => playDate).sort()).toEqual(
    plays.map(({ playDate }) => playDate).sort(),
  );
  const listed = stats.players;
  // The owner is listed even without a result in this game, others just when they have one.
  // Anonymous players and automas are left out.
  expect(listed.map(({ player }) => player.id).sort()).toEqual(
    people
      .filter(({ id, me }) => me || results.some(({ playerId }) => playerId === id))
      .map(({ id }) => id)
      .sort(),
  );
  expect(listed[0]?.player.me).toBe(true);
  const ofPlayers = stats.customExtraStatsForGame.players.map(({ player }) => player.id);
  // No player may appear twice, as `find` below would look at the first entry alone.
  expect(ofPlayers).toHaveLength(new Set(ofPlayers).size);
  for (const { player, ...totals } of listed) {
    const own = results.filter(({ playerId }) => playerId === player.id);
    expect([totals.playsCount, totals.playsWin]).toEqual([count(own), count(won(own))]);
    // The 0 covers players without any score, for whom `bestScore` may be missing.
    expect(totals.bestScore ?? 0).toBe(Math.max(0, ...own.map(({ score }) => score ?? 0)));
    const ofPlayer = stats.customExtraStatsForGame.players.find(
      entry => entry.player.id === player.id,
    );
    for (const faction of factions) {
      const same = own.filter(result => result.faction === faction);
      const value = ofPlayer?.values.find(({ value }) => value === faction);
      // A faction that the player never used may have no entry, which counts as 0 plays and 0
      // wins.
      expect([value?.count ?? 0, value?.countWon ?? 0]).toEqual([count(same), count(won(same))]);
    }
  }
  // The best score of all is sought among the listed kinds of people, so a higher one of an automa
  // does not count.
  const scores = results.filter(({ playerId }) => people.some(({ id }) => id === playerId));
  expect(stats.bestScorePlayer?.bestScore ?? 0).toBe(
    Math.max(0, ...scores.map(({ score }) => score ?? 0)),
  );

  // The page of a play tells the same, and leaves the game's page below it alone.
  const other = await PlaysModule.getPlaysById(
    app,
    log.plays.find(p => p.gameId !== GAME)?.id ?? 0,
  );
  const same = await PlaysModule.getPlaysById(app, plays[0]?.id ?? 0);
  if (!other || !same) throw new Error('There are too few plays');
  // Both pages open on top of the game's page: one for a play of another game, one for a play of
  // this game.
  const [above, top] = [openPage(game, '/play', other), openPage(game, '/play', same)];
  await Promise.all([above, top].map(page => readAll(page, PlayStatsViewModel)));
  expect(PlayStatsViewModel.select(top.store.getState()).stats).toEqual(stats);
  expect(
    PlayStatsViewModel.select(above.store.getState()).stats?.customExtraStatsForGame.game.id,
  ).toBe(other.game.id);
  // `toBe` asks for the very same object, so it would also notice statistics that were loaded
  // again with equal figures.
  expect(GameStatsViewModel.select(game.store.getState()).stats).toBe(stats);
});
