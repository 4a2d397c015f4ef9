// Everyday questions to a long log, each beside the plainest SQL that reads or writes the same rows, and
// what every view reads of a log that is larger than anybody's: whatever grows faster than the log is a fault.
import { readAll, testApp } from '#/app/test_app';
import type { ViewModel } from '#/app/view_model';
import { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import type { Backup } from '#/services/backup/backup';
import { DatabaseEngine, loadSqlite } from '#/services/database/database_engine';
import { insertStatement } from '#/services/database/database_table';
import { openDatabase, useDatabase } from '#/services/database/shared_database';
import { createDemoLog } from '#/services/demo/demo_log';
import { RepositoryPlayersService } from '#/services/repositories/repository_players_service';
import { RepositoryService } from '#/services/repositories/repository_service';

const RUNS = 40;
/**
 * BETWEEN includes both ends and dates compare as text. The end needs its time, because
 * '2024-11-30 20:00:00' sorts after a bare '2024-11-30' and would be left out.
 */
const MONTH = ['2024-11-01', '2024-11-30 23:59:59'] as const;
const PLAYER = 1;
const GAME = 1;

/**
 * Only Plays.id names its table, because BoardGame, which the queries join, has an id as well.
 */
const playColumns = 'Plays.id, gameId, bggId, locationId, playDate, length, quantity';
const newPlay = PlaysRepository.fromMap({ playDate: '2025-01-01 20:00:00', gameId: GAME });
/**
 * The playId of 0 only fills the place: both ways of saving replace it with the id that the new
 * play gets.
 */
const newResults = [1, 2, 3, 4].map(playerId =>
  PlayersPlaysRepository.fromMap({ playId: 0, playerId, score: 10 * playerId, winner: 0 }),
);

type Log = Readonly<{ engine: DatabaseEngine; repository: RepositoryService }>;
type Work = (log: Log) => unknown;
/**
 * Both sides get the same log. With needsClosedLog each run gets a freshly opened copy instead, so
 * nothing that an earlier run has read can help it.
 */
type Task = Readonly<{ ours: Work; plain: Work; needsClosedLog?: true }>;

const tasks: Readonly<Record<string, Task>> = {
  'open the log and find its owner': {
    needsClosedLog: true,
    ours: ({ engine }) =>
      new RepositoryPlayersService(openDatabase(Promise.resolve(engine))).getPlayerMe(),
    plain: ({ engine }) => engine.read('SELECT * FROM Player WHERE me = 1', []),
  },
  'save a play with four players': {
    // Saved plays stay in the log: 40 runs of both sides add 80 to it. Their date, 2025-01-01,
    // lies outside MONTH, so the tasks about one month read the same rows as before.
    ours: ({ repository }) =>
      repository.transaction(async ({ playsService }) => {
        const playId = await playsService.addPlay(newPlay);
        for (const result of newResults) await playsService.addPlayerPlay({ ...result, playId });
      }),
    plain({ engine }) {
      // One transaction around all five inserts, like the one on the other side. Without it SQLite
      // would commit after every statement, and the comparison would be uneven.
      engine.run('BEGIN', []);
      const play = insertStatement('Plays', PlaysRepository.toMapWithoutId(newPlay));
      const { id: playId } = engine.run(play[0], play[1] ?? []);
      for (const result of newResults) {
        const row = PlayersPlaysRepository.toMapWithoutId({ ...result, playId });
        const [sql, values = []] = insertStatement('PlayersPlays', row);
        engine.run(sql, values);
      }
      engine.run('COMMIT', []);
    },
  },
  'plays of a month': {
    ours: ({ repository }) => repository.playsService.getPlaysByInterval(...MONTH),
    plain: ({ engine }) =>
      engine.read('SELECT * FROM Plays WHERE playDate BETWEEN ? AND ? ORDER BY playDate', MONTH),
  },
  "a player's statistics, whole log": {
    ours: ({ repository }) => repository.statisticsService.getInfoPlaysPlayer(PLAYER),
    plain({ engine }) {
      engine.read(
        `SELECT ${playColumns}, playerId, winner, score
         FROM PlayersPlays JOIN Plays ON Plays.id = playId JOIN BoardGame ON BoardGame.id = gameId
         WHERE playerId = ?`,
        [PLAYER],
      );
      // Everybody who sat at the player's plays, which the first query leaves out because it
      // returns only the player's own rows.
      engine.read(
        `SELECT playId, playerId FROM PlayersPlays
         WHERE playId IN (SELECT playId FROM PlayersPlays WHERE playerId = ?)`,
        [PLAYER],
      );
    },
  },
  "a player's statistics, one month": {
    ours: ({ repository }) =>
      repository.statisticsService.getInfoPlaysPlayer(PLAYER, { start: MONTH[0], end: MONTH[1] }),
    plain({ engine }) {
      engine.read(
        `SELECT ${playColumns}, playerId, winner, score
         FROM PlayersPlays JOIN Plays ON Plays.id = playId JOIN BoardGame ON BoardGame.id = gameId
         WHERE playerId = ? AND playDate BETWEEN ? AND ?`,
        [PLAYER, ...MONTH],
      );
      // Reads the results of all plays in the month, also of those in which the player had no
      // part.
      engine.read(
        `SELECT playId, playerId FROM PlayersPlays JOIN Plays ON Plays.id = playId
         WHERE playDate BETWEEN ? AND ?`,
        MONTH,
      );
    },
  },
  "a game's statistics": {
    ours: async ({ repository }) => [
      await repository.statisticsService.getPlayerTotals(GAME),
      await repository.statisticsService.getPlayDates(GAME),
    ],
    plain: ({ engine }) =>
      engine.read(
        `SELECT ${playColumns}, playerId, winner, score
         FROM PlayersPlays JOIN Plays ON Plays.id = playId JOIN BoardGame ON BoardGame.id = gameId
         WHERE gameId = ?`,
        [GAME],
      ),
  },
  'the collection with play counts': {
    ours: async ({ repository }) => [
      await repository.gamesService.getGames(),
      await repository.countsService.getPlaysByGame(),
    ],
    plain({ engine }) {
      engine.read('SELECT * FROM BoardGame WHERE visible = 1 ORDER BY name', []);
      engine.read('SELECT gameId, sum(quantity), max(playDate) FROM Plays GROUP BY gameId', []);
    },
  },
};

const sqlite = await loadSqlite();

/** The engine with the bytes of a file, which nobody has asked anything yet. */
function openFile(file: Uint8Array): DatabaseEngine {
  const { capi, wasm } = sqlite;
  const opened = new sqlite.oo1.DB(':memory:');
  // Copies the file into the memory of SQLite. FREEONCLOSE hands that copy over, so closing the
  // database frees it and nothing here may free it as well. RESIZEABLE lets the database grow
  // beyond its first size.
  const bytes = wasm.allocFromTypedArray(file);
  const flags = capi.SQLITE_DESERIALIZE_FREEONCLOSE | capi.SQLITE_DESERIALIZE_RESIZEABLE;
  // The length is given twice, as the size of the database and as that of the buffer, which has no
  // spare room. checkRc throws if SQLite refuses the bytes.
  opened.checkRc(capi.sqlite3_deserialize(opened, 'main', bytes, file.length, file.length, flags));
  return new DatabaseEngine(sqlite, opened);
}

const openLog = (engine: DatabaseEngine): Log => ({
  engine,
  repository: new RepositoryService(openDatabase(Promise.resolve(engine))),
});

async function createLog(plays: number): Promise<Log> {
  const log = openLog(new DatabaseEngine(sqlite, new sqlite.oo1.DB(':memory:')));
  // Both logs get 2,000 games, so a difference between them comes from the plays alone. The fixed
  // last day keeps MONTH near the end of the log, whenever this runs.
  const rows = createDemoLog({ games: 2000, plays, pause: 1, lastDay: '2024-12-31' });
  await log.repository.backupService.restoreBackup(rows);
  const [first] = rows.plays;
  console.log(
    `${rows.games.length} games, ${plays} plays since ${first?.playDate.slice(0, 10)}, ${rows.playersPlays.length} results`,
  );
  return log;
}

/** Milliseconds of the fastest run: whatever else the computer does can only slow one down. */
async function measure(log: Log, { ours, plain, needsClosedLog }: Task) {
  const file = log.engine.export();
  const time = async (work: Work) => {
    // The copy is opened before the clock starts and closed after it has stopped, so neither
    // counts. Other tasks share the one open log.
    const used = needsClosedLog ? { ...log, engine: openFile(file) } : log;
    const start = performance.now();
    await work(used);
    const duration = performance.now() - start;
    if (needsClosedLog) used.engine.close();
    return duration;
  };
  const best = { ours: Number.POSITIVE_INFINITY, plain: Number.POSITIVE_INFINITY };
  for (let run = 0; run < RUNS; run++) {
    // The two sides take turns, so a slow spell of the computer hits both rather than only one.
    best.plain = Math.min(best.plain, await time(plain));
    best.ours = Math.min(best.ours, await time(ours));
  }
  return best;
}

const short = await createLog(2000);
const long = await createLog(20_000);
const table: Record<string, Record<string, number>> = {};
/**
 * Three significant digits at any size: 1234.5 becomes 1230 and 0.012345 becomes 0.0123.
 */
const round = (value: number) => Number(value.toPrecision(3));
for (const [name, task] of Object.entries(tasks)) {
  const { ours, plain } = await measure(long, task);
  // The short log has a tenth of the plays, so a growth near 10 means time in step with the log,
  // near 1 means that its length hardly matters, and well above 10 means that it grows faster.
  const before = await measure(short, task);
  table[name] = {
    'ms plain SQL': round(plain),
    'ms here': round(ours),
    ratio: round(ours / plain),
    'ms with a tenth of the plays': round(before.ours),
    growth: round(ours / before.ours),
    'growth of plain SQL': round(plain / before.plain),
  };
}
console.table(table);

/** Many times the games and people that the invented log has. */
function createLargeLog(games: number, plays: number, people: number): Backup {
  // A third of the games, because three copies follow with shifted ids. With 200 games in a copy,
  // game 5 also appears as 205 and 405, and play 7 of game 5 moves to 205, as 7 % 3 is 1.
  const log = createDemoLog({ games: games / 3, plays, pause: 1 });
  // New guests count on from here, which needs the present ids to run from 1 without gaps. With
  // 100 people, players 2 and 3 of play 10 become guests 72 and 73. Players of one play stay
  // different as long as their ids lie less than `people` apart.
  const known = log.players.length;
  const guest = log.players[1] as Backup['players'][number];
  return {
    ...log,
    games: [0, 1, 2].flatMap(copy =>
      log.games.map(game => ({
        ...game,
        id: game.id + copy * log.games.length,
        name: `${game.name} ${copy + 1}`,
      })),
    ),
    players: [
      ...log.players,
      ...Array.from({ length: people }, (_, i) => ({
        ...guest,
        id: known + 1 + i,
        name: `Guest ${i}`,
      })),
    ],
    plays: log.plays.map(play => ({
      ...play,
      gameId: play.gameId + (play.id % 3) * log.games.length,
    })),
    playersPlays: log.playersPlays.map(result =>
      // The owner of the device is seldom missing, the others change.
      result.playerId === 1
        ? result
        : { ...result, playerId: known + 1 + ((result.playId * 37 + result.playerId) % people) },
    ),
  };
}

/**
 * Eager, so all modules are loaded before the first clock starts and no view pays for loading its
 * code.
 */
const viewModels = import.meta.glob<Record<string, ViewModel<object, object>>>(
  '../src/ui/**/viewmodels/*_view_model.ts',
  { eager: true },
);

/** Milliseconds for what each view reads when it opens. */
async function readViews(log: Backup): Promise<Map<string, number>> {
  const app = await testApp();
  // Each call brings its own empty database, set before the backup is restored, so the two logs
  // never mix.
  useDatabase(openDatabase(Promise.resolve(new DatabaseEngine(sqlite, new sqlite.oo1.DB()))));
  await app.repository.backupService.restoreBackup(log);
  const times = new Map<string, number>();
  for (const [name, model] of Object.values(viewModels).flatMap(Object.entries)) {
    // Passes over exports that are no view models and view models that read nothing.
    if (!model?.reads?.length) continue;
    const start = performance.now();
    // Content of BGG is not measured.
    await readAll(app, model).catch(() => {});
    // Noted even if the reading failed, in which case it is the time until the failure.
    times.set(name, performance.now() - start);
  }
  return times;
}

/**
 * Exactly a tenth of the next log in games, plays and people, so here too a growth of 10 is in
 * step with the log. Each view is read once per log, so single times vary more than in the table
 * above.
 */
const tenth = await readViews(createLargeLog(600, 10_000, 100));
const large = await readViews(createLargeLog(6000, 100_000, 1000));
console.log('What views read of 6000 games, 100000 plays and 1000 people');
console.table(
  Object.fromEntries(
    [...large]
      .filter(([, time]) => time >= 20)
      .sort(([, a], [, b]) => b - a)
      .map(([name, time]) => {
        // Only views that took at least 20 ms with the large log get here, the slowest first.
        const before = tenth.get(name) ?? 0;
        const growth = round(time / before);
        return [name, { ms: round(time), 'ms with a tenth of it': round(before), growth }];
      }),
  ),
);
