/*
 * Checks on a real SQLite in memory that new, old and damaged files reach the current schema and
 * keep their rows. The tests share one `engine`, which plays the part of the file: `write` goes to
 * it directly, while `open` puts a new Database on it, like a restart of the application. A test
 * that needs a current file opens it, awaits a first action, alters it with `write` and looks
 * again. Direct calls do not wait for a Database that is still opening, so that await has to come
 * first.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Database } from '#/services/database/database';
import type { DatabaseEngine } from '#/services/database/database_engine';
import { memoryEngine } from '#/services/database/database_memory';
import { repairSchema } from '#/services/database/database_migrations';
import { openDatabase } from '#/services/database/shared_database';

/** The schema of version 1, with rows as it wrote them. */
const version1 = `
CREATE TABLE BoardGame (id integer primary key AUTOINCREMENT,name TEXT NOT NULL,bggId integer,cooperative integer DEFAULT 0,yearPublished integer,minPlayers integer,maxPlayers integer,minPlayTime integer,maxPlayTime integer,minAge integer,urlThumb TEXT,urlImage TEXT,widthImage integer DEFAULT 0,heightImage integer DEFAULT 0,dominantColor TEXT,mutedColor TEXT,darkMutedColor TEXT,designers TEXT,artists TEXT,notes TEXT,own integer DEFAULT 0,prevowned integer DEFAULT 0,fortrade integer DEFAULT 0,want integer DEFAULT 0,wanttoplay integer DEFAULT 0,wanttobuy integer DEFAULT 0,wishlist integer DEFAULT 0,preordered integer DEFAULT 0);
CREATE TABLE Player (id integer primary key AUTOINCREMENT,name TEXT NOT NULL,color TEXT,me integer DEFAULT 0);
CREATE TABLE Location (id integer primary key AUTOINCREMENT,name TEXT NOT NULL,color TEXT);
CREATE TABLE Plays (id integer primary key AUTOINCREMENT,playDate TEXT NOT NULL,gameId integer NOT NULL,locationId integer,notes TEXT,online integer DEFAULT 0);
CREATE TABLE PlayersPlays (id integer primary key AUTOINCREMENT,playId integer NOT NULL,playerId integer NOT NULL,score integer,winner integer,startPlayer integer,seatOrder integer);
INSERT INTO BoardGame (id, name, own) VALUES (3, 'Azul', 1), (7, 'Ñandú', 0);
INSERT INTO Player (id, name, me) VALUES (1, 'Ana', 1), (2, 'Bo', 0);
INSERT INTO Location (name) VALUES ('Home');
INSERT INTO Plays (id, playDate, gameId) VALUES (5, '2019-02-28 20:15:00', 3);
INSERT INTO PlayersPlays (playId, playerId, score, winner) VALUES (5, 1, 61, 1), (5, 2, 48, 0)`;

/**
 * What steps 2 to 12 make of version 1. The semicolon after `version1` joins the two scripts; the
 * last statement has none, because `write` would take the rest after it for one more statement,
 * and SQLite's `prepare` refuses an empty one.
 */
const version12 = `${version1};
ALTER TABLE Player ADD image TEXT;
ALTER TABLE Player ADD bggUsername TEXT;
ALTER TABLE Player ADD isAnonymous integer DEFAULT 0;
ALTER TABLE Plays ADD bggPlayId integer;
ALTER TABLE Plays ADD length integer;
ALTER TABLE Plays ADD incomplete integer;
ALTER TABLE PlayersPlays ADD rating integer;
ALTER TABLE PlayersPlays ADD color TEXT;
ALTER TABLE PlayersPlays ADD team integer;
ALTER TABLE BoardGame ADD bggCollId integer;
ALTER TABLE BoardGame ADD wishlistpriority integer;
ALTER TABLE BoardGame ADD visible integer DEFAULT 1;
ALTER TABLE BoardGame ADD expansion integer DEFAULT 0;
ALTER TABLE BoardGame ADD average real;
ALTER TABLE BoardGame ADD averageweight real;
ALTER TABLE BoardGame ADD rankBoardgame integer;
ALTER TABLE BoardGame ADD addedDate TEXT;
ALTER TABLE BoardGame ADD myRating real;
CREATE TABLE Lent (id integer primary key AUTOINCREMENT,gameId integer NOT NULL,name TEXT NOT NULL,date TEXT NOT NULL);
CREATE TABLE FinalScoringCategory (id integer primary key AUTOINCREMENT,gameId integer NOT NULL,name TEXT NOT NULL);
CREATE TABLE FinalScoring (id integer primary key AUTOINCREMENT,categoryId integer NOT NULL,playerId integer NOT NULL,points real);
CREATE TABLE Challenge (id integer primary key AUTOINCREMENT,name TEXT NOT NULL,region TEXT NOT NULL,challengeType TEXT NOT NULL,createdBy TEXT NOT NULL,createdDate TEXT NOT NULL,periodStart TEXT NOT NULL,periodEnd TEXT NOT NULL,gamesChallengeCount integer,playsChallengeCount integer,gamesFilter TEXT,excludeGames int,playersCount TEXT,playersLocalIds TEXT,playersBggUsernames TEXT,locationsLocalIds TEXT,hardcoreChallenge integer,autoFill integer,autoFillNewToMe integer,limitUserPublic integer,severId TEXT,finished integer);
CREATE TABLE ChallengePublicProgress (id integer primary key AUTOINCREMENT,challengeId integer NOT NULL,username TEXT NOT NULL,progress integer,score real,playsCount integer);
INSERT INTO Lent (gameId, name, date) VALUES (7, 'Cleo', '2020-01-01 10:00:00');
INSERT INTO FinalScoringCategory (gameId, name) VALUES (3, 'Rows')`;

let engine: DatabaseEngine;
/**
 * Reads `engine` when it is called, so it opens whichever file was assigned last.
 */
const open = () => openDatabase(Promise.resolve(engine));
/**
 * Splits at every semicolon, so no text value in these scripts may contain one.
 */
const write = (sql: string) => {
  for (const statement of sql.split(';')) engine.run(statement, []);
};

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  engine = await memoryEngine();
});

/** Every column with its type, demands and default. */
async function columnsOf(database: Database): Promise<string[]> {
  const columns = await database.all(
    `SELECT t.name AS "table", c.name, lower(c.type) AS type, c."notnull", c.dflt_value
     FROM sqlite_master t, pragma_table_info(t.name) c
     WHERE t.type = 'table' AND t.name <> 'sqlite_sequence'`,
  );
  // A line reads like "Player me integer 0 0", with the table as its first word; a missing default
  // leaves its place empty. Sorting is needed because an added column stands last in its table,
  // wherever a new file has it.
  return columns.map(column => Object.values(column).join(' ')).sort();
}

const complexGames = (database: Database) => database.all('SELECT * FROM ComplexGame');

test('a new file has every table and the five weight classes, and is no error', async () => {
  const database = open();
  expect(await database.number('PRAGMA user_version')).toBe(39);
  // A statement that fails while the schema is made is skipped and its error logged, so version 39
  // alone does not prove that all of them worked.
  expect(console.error).not.toHaveBeenCalled();
  const tables = new Set((await columnsOf(database)).map(column => column.split(' ')[0]));
  expect(tables.size).toBe(26);
  // The list must have exactly five rows, but fields that are not named here may have any value.
  expect(await complexGames(database)).toMatchObject([
    { id: 1, name: '%%light%%', maxWeight: 1.8, pointsFirst: 3, pointsSecond: 2, pointsThird: 1 },
    { id: 2, maxWeight: 2.6 },
    { id: 3, maxWeight: 3.4 },
    { id: 4, maxWeight: 4.2 },
    { id: 5, maxWeight: 5, pointsFirst: 9, pointsSecond: 6, pointsThird: 4 },
  ]);
  await database.run("INSERT INTO BoardGame (name) VALUES ('Azul')");
  expect(await database.all('SELECT own, visible, copies FROM BoardGame')).toEqual([
    { own: 0, visible: 1, copies: 1 },
  ]);
});

test.each([
  [1, version1],
  [12, version12],
])('a file of version %i becomes a current one and keeps its rows', async (version, file) => {
  write(file);
  engine.run(`PRAGMA user_version = ${version}`, []);
  // Read before the file is opened, so the list holds the old tables only.
  const tables = engine.read("SELECT name FROM sqlite_master WHERE type = 'table'", []).rows.flat();
  const rowsOf = (table: unknown) => {
    const { names, rows } = engine.read(`SELECT * FROM ${table}`, []);
    return rows.map(row => Object.fromEntries(names.map((name, i) => [name, row[i]])));
  };
  const before = tables.filter(table => table !== 'sqlite_sequence').map(rowsOf);

  const database = open();
  // Also waits for the upgrade, as `rowsOf` below asks the engine directly.
  expect(await database.number('PRAGMA user_version')).toBe(39);
  // Columns that were added are ignored here, but each old value and the number of rows must be
  // the same.
  expect(tables.filter(table => table !== 'sqlite_sequence').map(rowsOf)).toMatchObject(before);
  expect(await complexGames(database)).toHaveLength(5);
  expect(await database.all('SELECT copies FROM BoardGame')).toEqual([
    { copies: 1 },
    { copies: 1 },
  ]);

  // Taken before `engine` is replaced by an empty file. The upgrade steps and the creation from
  // the schema must end with the same columns, types and defaults.
  const columns = await columnsOf(database);
  engine = await memoryEngine();
  expect(columns).toEqual(await columnsOf(open()));
});

test('the file of a newer application is used as it is', async () => {
  write(version12);
  engine.run('PRAGMA user_version = 40', []);
  const database = open();
  expect(await database.all('SELECT name FROM Player')).toEqual([{ name: 'Ana' }, { name: 'Bo' }]);
  expect(await database.number('PRAGMA user_version')).toBe(40);
  // Step 21 would create this table, and so would the search for missing ones. Its absence shows
  // that neither ran.
  expect(await database.number("SELECT count(*) FROM sqlite_master WHERE name = 'Ad'")).toBe(0);
});

test('a column that came after the last version is added when the file is opened', async () => {
  await open().run("INSERT INTO Location (name) VALUES ('Home')");
  // The version stays 39, so no step runs at the next opening and only the comparison with the
  // schema can find the gap.
  write('ALTER TABLE Location DROP COLUMN color');
  expect(await open().all('SELECT name, color FROM Location')).toEqual([
    { name: 'Home', color: null },
  ]);
  expect(console.error).not.toHaveBeenCalled();
});

test('weight classes that stand there twice are there once after opening', async () => {
  await complexGames(open());
  // Copies ids 1 to 5 to 6 to 10 with other points. The row with the lowest id of each name stays,
  // so the first class still gives 3 points, not 1.
  write('INSERT INTO ComplexGame SELECT id + 5, name, maxWeight, 1, 1, 1 FROM ComplexGame');
  expect(await complexGames(open())).toMatchObject([{ id: 1, pointsFirst: 3 }, {}, {}, {}, {}]);
});

test('tables missing from the file are created after the first failing action, and no row changes', async () => {
  const database = open();
  await database.run("INSERT INTO BoardGame (name, notes) VALUES ('Azul', 'blue')");
  await database.run("INSERT INTO Location (name) VALUES ('Home')");
  // A value that no seed contains: it would be lost if the repair filled this table again.
  await database.run('UPDATE ComplexGame SET pointsFirst = 20 WHERE id = 1');
  const weights = await complexGames(database);
  write(
    'ALTER TABLE BoardGame DROP COLUMN copies; ALTER TABLE BoardGame DROP COLUMN notes;' +
      'ALTER TABLE Location DROP COLUMN name; DROP TABLE League',
  );

  const failing = database.run('UPDATE BoardGame SET copies = 2');
  await expect(failing).rejects.toThrow('no such column: copies');
  // The failed update is not repeated, so `copies` has its default 1 and not 2. The text in
  // `notes` went with its column.
  expect(await database.all('SELECT name, notes, copies FROM BoardGame')).toEqual([
    { name: 'Azul', notes: null, copies: 1 },
  ]);
  // `name` may not be null, so the row gets an empty text.
  expect(await database.all('SELECT * FROM Location')).toEqual([{ id: 1, name: '', color: null }]);
  expect(await database.all('SELECT * FROM League')).toEqual([]);
  expect(await complexGames(database)).toEqual(weights);

  // Only an empty table is seeded, and one that was just created again is empty.
  write('DROP TABLE ComplexGame');
  await repairSchema(database);
  expect(await complexGames(database)).toHaveLength(5);
});

test('a league that its plays have completed is not marked as ended by the user', async () => {
  await open().run('SELECT 1');
  // "Played" needs one play each of games 3 and 7 and has both, so it is opened again. "Ended"
  // needs two of each but has none of game 7, so only the user can have ended it. "Empty" names no
  // games; without its own condition it would count as fully played.
  write(`INSERT INTO League (name, players, games, numberOfPlaysByGame, completed, createdDate)
      VALUES ('Played', '1', '3,7', 1, 1, '2024'), ('Ended', '1', '3,7', 2, 1, '2024'),
        ('Empty', '1', '', 1, 1, '2024');
    INSERT INTO Plays (playDate, gameId, leagueId) VALUES
      ('2024-03-01', 3, 1), ('2024-03-02', 7, 1), ('2024-03-03', 3, 2), ('2024-03-04', 3, 2)`);
  expect(await open().all('SELECT name, completed FROM League ORDER BY id')).toEqual([
    { name: 'Played', completed: 0 },
    { name: 'Ended', completed: 1 },
    { name: 'Empty', completed: 1 },
  ]);
});
