// Measures how long the main screen reads after a change, beside the plainest SQL for the same rows.
import { readAll, testApp } from '#/app/test_app';
import { updateGames } from '#/lists/games';
import { updateShownPlays } from '#/lists/plays';
import { PlayRangeState } from '#/models/play_range_state';
import { memoryEngine } from '#/services/database/database_memory';
import { openDatabase, useDatabase } from '#/services/database/shared_database';
import { createDemoLog } from '#/services/demo/demo_log';
import { LoadPlayRangeAction } from '#/store/plays';
import { PlaysListLayoutAction } from '#/store/preferences';
import { DashboardContainerViewModel } from '#/ui/dashboard/viewmodels/dashboard_container_view_model';
import { PlaysViewModel } from '#/ui/dashboard/viewmodels/plays_view_model';

const GAMES = 2000;
const PLAYS = 20_000;
/** Of many runs the fastest counts: whatever else the computer does can only slow one down. */
const RUNS = 40;

const app = await testApp();
/**
 * Kept at hand so that the plain SQL can ask it directly, while the app reaches the same engine
 * through the shared database. Both therefore read the same rows.
 */
const engine = await memoryEngine();
useDatabase(openDatabase(Promise.resolve(engine)));
await app.repository.backupService.restoreBackup(createDemoLog({ games: GAMES, plays: PLAYS }));
// Without a limit to the range, the list covers every play, as the SQL beside it does.
app.store.dispatch(LoadPlayRangeAction({ ...PlayRangeState.init(), playRange: 'ALL' }));
app.store.dispatch(PlaysListLayoutAction('LIST'));

/**
 * Takes a query for one player's id and puts it in as a single value. Both sums add up quantity
 * rather than rows: a won entry with a quantity of 3 adds 3 to the plays and 3 to the wins.
 */
const countsOf = (player: string) =>
  `SELECT sum(quantity), sum(quantity) FILTER (WHERE winner = 1)
   FROM PlayersPlays JOIN Plays ON Plays.id = playId WHERE playerId = (${player}) AND noInStats = 0`;
/**
 * Stands inside IN (...) in two statements, so that games and results are read for the same nine
 * plays. The order only picks the nine; the outer queries return them in no certain order.
 */
const lastPlays = 'SELECT id FROM Plays ORDER BY playDate DESC LIMIT 9';

const reloads = {
  'the dashboard': {
    // Both view models are read at the same time, and the clock stops when the slower one is done.
    reload: () =>
      Promise.all([readAll(app, DashboardContainerViewModel), readAll(app, PlaysViewModel)]),
    sql: [
      `SELECT count(*), sum(own), sum(prevowned), sum(fortrade), sum(want), sum(wanttoplay),
         sum(wanttobuy), sum(wishlist), sum(preordered) FROM BoardGame WHERE visible = 1`,
      'SELECT sum(quantity) FROM Plays WHERE noInStats = 0',
      'SELECT * FROM Player ORDER BY name',
      countsOf('SELECT id FROM Player WHERE me = 1'),
      countsOf("SELECT id FROM Player WHERE me = 0 AND name <> '' ORDER BY name LIMIT 1"),
      `SELECT * FROM Plays JOIN BoardGame ON BoardGame.id = gameId
       WHERE Plays.id IN (${lastPlays})`,
      `SELECT * FROM PlayersPlays JOIN Player ON Player.id = playerId
       WHERE playId IN (${lastPlays})`,
      'SELECT * FROM Mettings ORDER BY name',
    ],
  },
  'the collection': {
    reload: () => updateGames(app),
    sql: [
      'SELECT * FROM BoardGame WHERE visible = 1 ORDER BY name',
      'SELECT gameId, sum(quantity), max(playDate) FROM Plays GROUP BY gameId',
    ],
  },
  'the list of all plays': {
    reload: () => updateShownPlays(app),
    sql: [
      'SELECT * FROM Plays ORDER BY playDate DESC',
      'SELECT * FROM PlayersPlays ORDER BY playId, seatOrder',
      'SELECT * FROM BoardGame WHERE id IN (SELECT gameId FROM Plays)',
      'SELECT * FROM Player',
      'SELECT * FROM Location',
    ],
  },
};

/**
 * Waits for a promise, but not for promises inside an array. The plain side returns an array, so
 * its statements must be finished when engine.read returns.
 */
async function time(work: () => unknown): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

const round = (value: number) => Number(value.toPrecision(3));
const table: Record<string, Record<string, number>> = {};
for (const [name, { reload, sql }] of Object.entries(reloads)) {
  const best = { reload: Number.POSITIVE_INFINITY, sql: Number.POSITIVE_INFINITY };
  for (let run = 0; run < RUNS; run++) {
    // All statements of a reload count as one time, run one after the other. Nothing is changed
    // between runs, so every run reads the same rows.
    const plain = await time(() => sql.map(statement => engine.read(statement, [])));
    best.sql = Math.min(best.sql, plain);
    best.reload = Math.min(best.reload, await time(reload));
  }
  // The ratio comes from the unrounded times and may differ a little from what the columns
  // suggest: 9.996 and 2.004 ms are shown as 10 and 2, with a ratio of 4.99.
  table[`reload ${name}`] = {
    'ms plain SQL': round(best.sql),
    'ms here': round(best.reload),
    ratio: round(best.reload / best.sql),
  };
}
console.log(`${GAMES} games, ${PLAYS} plays`);
console.table(table);
