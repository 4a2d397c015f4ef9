import { ComplexGameRepository } from '#/models/repository/complex_game_repository';
import { LogsModule } from '#/platform/logs_module';
import type { Database } from '#/services/database/database';
import type { Statement } from '#/services/database/database_engine';
import {
  addColumn,
  createTable,
  indexes,
  schema,
  schemaVersion,
} from '#/services/database/database_schema';
import { insertStatement } from '#/services/database/database_table';

/** The points that the places in a game give in meetings and leagues, by the game's weight. */
const getInitialComplexGames = (): ComplexGameRepository[] => {
  const complexGame = (
    name: string,
    maxWeight: number,
    first: number,
    second: number,
    third: number,
  ) => ({
    id: null,
    name,
    maxWeight,
    pointsFirst: first,
    pointsSecond: second,
    pointsThird: third,
  });
  return [
    complexGame('%%light%%', 1.8, 3, 2, 1),
    complexGame('%%medium_light%%', 2.6, 5, 3, 2),
    complexGame('%%medium%%', 3.4, 6, 4, 2),
    complexGame('%%medium_heavy%%', 4.2, 7, 5, 3),
    complexGame('%%heavy%%', 5, 9, 6, 4),
  ];
};

const seedComplexGames = (): Statement[] =>
  getInitialComplexGames().map(row =>
    insertStatement(ComplexGameRepository.table, ComplexGameRepository.toMapWithoutId(row)),
  );

/**
 * The changes of the schema up to version 39, for files of any age. A file of version 1 has the tables
 * BoardGame, Player, Location, Plays and PlayersPlays, with all columns that no step adds.
 */
const createSteps = (): Readonly<Record<number, readonly Statement[]>> => ({
  2: [addColumn('Player', 'image')],
  3: [addColumn('Player', 'bggUsername')],
  4: [addColumn('Plays', 'bggPlayId')],
  5: [
    addColumn('BoardGame', 'bggCollId'),
    addColumn('BoardGame', 'wishlistpriority'),
    addColumn('Plays', 'length'),
    addColumn('Plays', 'incomplete'),
    addColumn('PlayersPlays', 'rating'),
    addColumn('PlayersPlays', 'color'),
  ],
  6: [addColumn('BoardGame', 'visible')],
  7: [addColumn('BoardGame', 'expansion')],
  8: [
    addColumn('BoardGame', 'average'),
    addColumn('BoardGame', 'averageweight'),
    addColumn('BoardGame', 'rankBoardgame'),
    addColumn('BoardGame', 'addedDate'),
  ],
  9: [createTable('Lent')],
  10: [
    createTable('FinalScoringCategory', { without: ['description'] }),
    createTable('FinalScoring'),
  ],
  11: [
    addColumn('BoardGame', 'myRating'),
    createTable('Challenge', {
      without: [
        'reachHIndex',
        'reachScore',
        'recordPlaysDays',
        'templateLocalChallenge',
        'templateFriendsChallenge',
      ],
    }),
    createTable('ChallengePublicProgress'),
  ],
  12: [addColumn('Player', 'isAnonymous'), addColumn('PlayersPlays', 'team')],
  13: [addColumn('Player', 'isAutoma')],
  14: [createTable('Image')],
  15: [addColumn('Challenge', 'reachHIndex'), addColumn('Challenge', 'reachScore')],
  16: [addColumn('Challenge', 'recordPlaysDays')],
  17: [
    addColumn('Plays', 'mettingId'),
    createTable('Mettings', { without: ['initialDate'] }),
    createTable('ComplexGame'),
    ['DELETE FROM ComplexGame'],
    ...seedComplexGames(),
  ],
  18: [addColumn('Mettings', 'initialDate')],
  19: [createTable('Object')],
  20: [createTable('Cache')],
  21: [createTable('Ad', { without: ['caption'] })],
  22: [addColumn('BoardGame', 'calculateWinner'), addColumn('Plays', 'expansionBggIds')],
  23: [addColumn('Plays', 'quantity')],
  24: [
    addColumn('Challenge', 'templateLocalChallenge'),
    addColumn('Challenge', 'templateFriendsChallenge'),
  ],
  25: [addColumn('BoardGame', 'tags'), addColumn('Plays', 'tags')],
  26: [addColumn('Plays', 'noInStats')],
  27: [createTable('League'), addColumn('Plays', 'leagueId')],
  28: [
    createTable('CustomField', { without: ['infoInListForPlayers', 'numberOfPlayers'] }),
    createTable('CustomData'),
  ],
  29: [addColumn('CustomField', 'infoInListForPlayers')],
  30: [createTable('MainAd', { without: ['typeAd', 'heightImage', 'linkPreference'] })],
  31: [createTable('Campaign'), createTable('PlayersCampaign'), addColumn('Plays', 'campaignId')],
  32: [addColumn('CustomField', 'numberOfPlayers')],
  33: [addColumn('FinalScoringCategory', 'description')],
  34: [createTable('RulesChatAI', { without: ['expansions'] }), addColumn('MainAd', 'typeAd')],
  35: [addColumn('RulesChatAI', 'expansions')],
  36: [addColumn('MainAd', 'heightImage')],
  37: [addColumn('Ad', 'caption')],
  38: [addColumn('MainAd', 'linkPreference')],
  39: [addColumn('BoardGame', 'copies')],
});

/** Brings a file of any age to the current schema, or a new one to life. */
export function prepareSchema(database: Database): Promise<void> {
  return database.transaction(async inner => {
    const version = (await inner.number('PRAGMA user_version')) ?? 0;
    // A newer application has been here. Its file stays its own: it will want to go on from there.
    if (version > schemaVersion) return;
    if (version < schemaVersion) {
      await (version === 0 ? createSchema(inner) : upgradeSchema(inner, version));
      await inner.run(`PRAGMA user_version = ${schemaVersion}`);
    }
    // What is newer has no version, as other applications share the versions of the schema.
    await addMissing(inner);
    await runTolerantly(inner, indexes);
    await correctRows(inner);
  });
}

/** For rows as earlier versions left them, in a file or in a backup. */
export const correctRows = (transaction: Database): Promise<void> =>
  runTolerantly(transaction, [
    // Earlier repairs left every weight class twice.
    [
      `DELETE FROM ComplexGame WHERE EXISTS
         (SELECT 1 FROM ComplexGame AS first
          WHERE first.name = ComplexGame.name AND first.id < ComplexGame.id)`,
    ],
    // A new player could become a second owner of the device. The first one counted.
    ['UPDATE Player SET me = 0 WHERE me = 1 AND id > (SELECT min(id) FROM Player WHERE me = 1)'],
    // Quick taps stored the players of a campaign twice. The one with a result stays.
    [
      `DELETE FROM PlayersCampaign WHERE id NOT IN
         (SELECT first_value(id) OVER
            (PARTITION BY campaignId, playerId ORDER BY score IS NULL AND winner IS NOT 1, id)
          FROM PlayersCampaign)`,
    ],
    // Leagues were marked as ended by their last play. When they lose one, they are to be open again.
    [
      `WITH played AS MATERIALIZED
         (SELECT leagueId, gameId, count(*) AS count FROM Plays
          WHERE leagueId IS NOT NULL GROUP BY leagueId, gameId)
       UPDATE League SET completed = 0 WHERE completed = 1 AND games <> '' AND NOT EXISTS
         (SELECT 1 FROM json_each('[' || games || ']') AS game
          WHERE numberOfPlaysByGame > ifnull((SELECT count FROM played
            WHERE leagueId = League.id AND gameId = game.value), 0))`,
    ],
  ]);

async function createSchema(database: Database): Promise<void> {
  LogsModule.logWarnToSync(`Creating databse version ${schemaVersion}`);
  await runTolerantly(database, [
    ...Object.keys(schema).map(table => createTable(table)),
    ...seedComplexGames(),
  ]);
}

async function upgradeSchema(database: Database, from: number): Promise<void> {
  LogsModule.logWarnToSync(`updating database.... ${from} to ${schemaVersion}`);
  const statements: Statement[] = [];
  const steps = createSteps();
  for (let version = from + 1; version <= schemaVersion; version++) {
    LogsModule.logWarnToSync(`doing version .... ${version}`);
    statements.push(...(steps[version] ?? []));
  }
  await runTolerantly(database, statements);
}

/** Adds the tables and columns that the file lacks, and touches no row. */
export function repairSchema(database: Database): Promise<void> {
  return database.transaction(async inner => {
    await addMissing(inner);
    if ((await inner.number('SELECT count(*) FROM ComplexGame')) === 0) {
      await inner.runAll(seedComplexGames());
    }
  });
}

async function addMissing(transaction: Database): Promise<void> {
  const found = await transaction.all(
    `SELECT tables.name AS "table", columns.name AS "column"
     FROM sqlite_master AS tables, pragma_table_info(tables.name) AS columns
     WHERE tables.type = 'table'`,
  );
  const tables = new Set(found.map(row => row.table));
  const columns = new Set(found.map(row => `${row.table}.${row.column}`));
  const missing = Object.entries(schema).flatMap(([table, definitions]) =>
    tables.has(table)
      ? Object.keys(definitions)
          .filter(column => !columns.has(`${table}.${column}`))
          .map(column => addColumn(table, column))
      : [createTable(table)],
  );
  await runTolerantly(transaction, missing);
}

/** A file may be ahead of its version number. Tables and columns that are there already are no error. */
async function runTolerantly(database: Database, statements: readonly Statement[]): Promise<void> {
  const errors = await database.runAll(statements, { skipFailing: true });
  for (const error of errors) {
    if (!/already exists|duplicate column/.test(error.message))
      LogsModule.logErrorToDataBase(error);
  }
}
