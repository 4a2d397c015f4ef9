/*
 * Keeps the definition of each column as a piece of SQL and builds from it the statements that
 * create a table or add a column. `createTable` and `addColumn` both go through `definition`, so a
 * table made anew and one that is extended get the same column text. They only return statements;
 * running them is up to the caller. `getTableNames` and `getSQL` go the other way and ask the
 * opened file what it holds, which may differ from `tables`. Names of tables and columns are
 * written straight into the SQL, as a placeholder can stand only for a value.
 */
import type { Database } from '#/services/database/database';
import type { Statement } from '#/services/database/database_engine';

export const schemaVersion = 39;

/**
 * Shared by the tables through the shorthand `id`, which gives both the column's name and its
 * definition. With AUTOINCREMENT, SQLite does not hand out the id of a deleted row again, so a
 * reference left behind does not come to name a new row by chance. It also makes SQLite keep a
 * table of its own, `sqlite_sequence`, which `getTableNames` lists too.
 */
const id = 'integer primary key AUTOINCREMENT';

/**
 * Every table and column of the log; a file that lacks one gets it when it is opened. SQLite knows nothing of
 * how the rows refer to each other: that stands in `references.ts`.
 */
const tables = {
  BoardGame: {
    id,
    name: 'TEXT NOT NULL',
    bggId: 'integer',
    cooperative: 'integer DEFAULT 0',
    yearPublished: 'integer',
    minPlayers: 'integer',
    maxPlayers: 'integer',
    minPlayTime: 'integer',
    maxPlayTime: 'integer',
    minAge: 'integer',
    urlThumb: 'TEXT',
    urlImage: 'TEXT',
    widthImage: 'integer DEFAULT 0',
    heightImage: 'integer DEFAULT 0',
    dominantColor: 'TEXT',
    mutedColor: 'TEXT',
    darkMutedColor: 'TEXT',
    designers: 'TEXT',
    artists: 'TEXT',
    notes: 'TEXT',
    own: 'integer DEFAULT 0',
    prevowned: 'integer DEFAULT 0',
    fortrade: 'integer DEFAULT 0',
    want: 'integer DEFAULT 0',
    wanttoplay: 'integer DEFAULT 0',
    wanttobuy: 'integer DEFAULT 0',
    wishlist: 'integer DEFAULT 0',
    preordered: 'integer DEFAULT 0',
    bggCollId: 'integer',
    wishlistpriority: 'integer',
    visible: 'integer DEFAULT 1',
    expansion: 'integer DEFAULT 0',
    average: 'real',
    averageweight: 'real',
    rankBoardgame: 'integer',
    addedDate: 'TEXT',
    myRating: 'real',
    calculateWinner: 'integer',
    tags: 'TEXT',
    copies: 'integer NOT NULL default 1',
  },
  Player: {
    id,
    name: 'TEXT NOT NULL',
    color: 'TEXT',
    me: 'integer DEFAULT 0',
    image: 'TEXT',
    bggUsername: 'TEXT',
    isAnonymous: 'integer DEFAULT 0',
    isAutoma: 'integer DEFAULT 0',
  },
  Location: { id, name: 'TEXT NOT NULL', color: 'TEXT' },
  Plays: {
    id,
    playDate: 'TEXT NOT NULL',
    gameId: 'integer NOT NULL',
    locationId: 'integer',
    notes: 'TEXT',
    online: 'integer DEFAULT 0',
    bggPlayId: 'integer',
    length: 'integer',
    incomplete: 'integer',
    mettingId: 'integer',
    expansionBggIds: 'TEXT',
    quantity: 'integer',
    tags: 'TEXT',
    noInStats: 'integer',
    leagueId: 'integer',
    campaignId: 'integer',
  },
  PlayersPlays: {
    id,
    playId: 'integer NOT NULL',
    playerId: 'integer NOT NULL',
    score: 'integer',
    winner: 'integer',
    startPlayer: 'integer',
    seatOrder: 'integer',
    rating: 'integer',
    color: 'TEXT',
    team: 'integer',
  },
  Lent: { id, gameId: 'integer NOT NULL', name: 'TEXT NOT NULL', date: 'TEXT NOT NULL' },
  FinalScoringCategory: {
    id,
    gameId: 'integer NOT NULL',
    name: 'TEXT NOT NULL',
    description: 'TEXT',
  },
  FinalScoring: {
    id,
    categoryId: 'integer NOT NULL',
    playerId: 'integer NOT NULL',
    points: 'real',
  },
  Challenge: {
    id,
    name: 'TEXT NOT NULL',
    region: 'TEXT NOT NULL',
    challengeType: 'TEXT NOT NULL',
    createdBy: 'TEXT NOT NULL',
    createdDate: 'TEXT NOT NULL',
    periodStart: 'TEXT NOT NULL',
    periodEnd: 'TEXT NOT NULL',
    gamesChallengeCount: 'integer',
    playsChallengeCount: 'integer',
    gamesFilter: 'TEXT',
    excludeGames: 'int',
    playersCount: 'TEXT',
    playersLocalIds: 'TEXT',
    playersBggUsernames: 'TEXT',
    locationsLocalIds: 'TEXT',
    hardcoreChallenge: 'integer',
    autoFill: 'integer',
    autoFillNewToMe: 'integer',
    limitUserPublic: 'integer',
    severId: 'TEXT',
    finished: 'integer',
    reachHIndex: 'integer',
    reachScore: 'integer',
    recordPlaysDays: 'TEXT',
    templateLocalChallenge: 'TEXT',
    templateFriendsChallenge: 'TEXT',
  },
  ChallengePublicProgress: {
    id,
    challengeId: 'integer NOT NULL',
    username: 'TEXT NOT NULL',
    progress: 'integer',
    score: 'real',
    playsCount: 'integer',
  },
  Image: {
    id,
    objectId: 'integer NOT NULL',
    imageType: 'TEXT NOT NULL',
    image: 'TEXT NOT NULL',
    date: 'TEXT NOT NULL',
  },
  Mettings: {
    id,
    name: 'TEXT NOT NULL',
    players: 'TEXT NOT NULL',
    locationId: 'integer',
    games: 'TEXT NOT NULL',
    active: 'integer NOT NULL',
    finished: 'integer NOT NULL',
    initialDate: 'TEXT',
  },
  ComplexGame: {
    id,
    name: 'TEXT NOT NULL',
    maxWeight: 'real NOT NULL',
    pointsFirst: 'integer NOT NULL',
    pointsSecond: 'integer NOT NULL',
    pointsThird: 'integer NOT NULL',
  },
  Object: {
    id,
    name: 'TEXT NOT NULL',
    objectId: 'integer NOT NULL',
    objectType: 'integer NOT NULL',
    favorite: 'integer NOT NULL',
  },
  Cache: {
    id,
    dataType: 'integer NOT NULL',
    cacheId: 'integer NOT NULL',
    data: 'TEXT NOT NULL',
    dateTime: 'TEXT NOT NULL',
  },
  Ad: {
    id,
    bggId: 'integer',
    discount: 'TEXT',
    startDate: 'TEXT',
    endDate: 'TEXT',
    name: 'TEXT NOT NULL',
    shop: 'TEXT NOT NULL',
    image: 'TEXT NOT NULL',
    lang: 'TEXT',
    salePrice: 'real',
    price: 'real NOT NULL',
    url: 'TEXT NOT NULL',
    visible: 'integer NOT NULL',
    caption: 'TEXT',
  },
  League: {
    id,
    name: 'TEXT NOT NULL',
    players: 'TEXT NOT NULL',
    locationId: 'integer',
    games: 'TEXT NOT NULL',
    numberOfPlaysByGame: 'integer NOT NULL',
    completed: 'integer NOT NULL',
    createdDate: 'TEXT NOT NULL',
  },
  CustomField: {
    id,
    name: 'TEXT NOT NULL',
    fieldType: 'integer NOT NULL',
    entity: 'integer NOT NULL',
    defaultData: 'TEXT',
    format: 'TEXT',
    selectedGames: 'TEXT',
    position: 'integer NOT NULL',
    icon: 'TEXT NOT NULL',
    infoInListForPlayers: 'integer',
    numberOfPlayers: 'integer',
  },
  CustomData: {
    id,
    fieldId: 'integer NOT NULL',
    value: 'TEXT',
    entityId: 'integer NOT NULL',
    playerId: 'integer',
  },
  MainAd: {
    id,
    uuid: 'TEXT NOT NULL',
    hasRaffle: 'integer NOT NULL',
    bggId: 'integer',
    description: 'TEXT',
    startDate: 'TEXT',
    endDate: 'TEXT',
    name: 'TEXT NOT NULL',
    editorial: 'TEXT',
    caption: 'TEXT',
    image: 'TEXT NOT NULL',
    lang: 'TEXT',
    price: 'real',
    url: 'TEXT',
    onlyForTesting: 'integer NOT NULL',
    typeAd: 'integer NOT NULL default 0',
    heightImage: 'integer',
    linkPreference: 'integer NOT NULL default 0',
  },
  Campaign: {
    id,
    name: 'TEXT NOT NULL',
    gameId: 'integer NOT NULL',
    completed: 'integer NOT NULL',
    createdDate: 'TEXT NOT NULL',
  },
  PlayersCampaign: {
    id,
    campaignId: 'integer NOT NULL',
    playerId: 'integer NOT NULL',
    score: 'integer',
    winner: 'integer',
  },
  RulesChatAI: { id, bggId: 'integer', expansions: 'TEXT', chatJson: 'TEXT' },
  BggChange: {
    id,
    kind: 'TEXT NOT NULL',
    entryId: 'integer NOT NULL',
    username: 'TEXT',
    data: 'TEXT',
    doneDate: 'TEXT',
  },
  BggNote: {
    id,
    kind: 'TEXT NOT NULL',
    entryId: 'integer NOT NULL',
    username: 'TEXT',
    data: 'TEXT NOT NULL',
    doneDate: 'TEXT',
  },
  /** Concerns this device alone, so it is no part of a backup. */
  Pending: { id, task: 'TEXT NOT NULL', subject: 'TEXT NOT NULL', entryId: 'integer' },
} as const satisfies Record<string, Readonly<Record<string, string>>>;

/**
 * The exact names survive because `satisfies` checks `tables` without widening its type. A
 * misspelt table in the list of references therefore fails to compile.
 */
export type TableName = keyof typeof tables;

/**
 * The same object under a wider type, so that it can be asked with a name known only at run time.
 * The type promises a result for any string, but an unknown name gives undefined; that is why the
 * lookups below use `?.` and `??`.
 */
export const schema: Readonly<Record<string, Readonly<Record<string, string>>>> = tables;

/**
 * They make short periods and single plays quick in a long log. Every question is answered without
 * them, too, and programs that do not know them read and write the file as before.
 */
export const indexes: readonly Statement[] = [
  ['CREATE INDEX IF NOT EXISTS PlaysByDate ON Plays (playDate)'],
  ['CREATE INDEX IF NOT EXISTS PlayersPlaysByPlay ON PlayersPlays (playId, playerId)'],
  ['CREATE INDEX IF NOT EXISTS BggChangeByEntry ON BggChange (kind, entryId)'],
  ['CREATE INDEX IF NOT EXISTS BggChangeByDate ON BggChange (doneDate)'],
];

/**
 * For 'Player' and 'me' this gives "me integer DEFAULT 0". Both names must stand in `tables`: an
 * unknown one raises no error here, but puts the word "undefined" where the type belongs.
 */
const definition = (table: string, column: string) => `${column} ${schema[table]?.[column]}`;

/** `without` names columns that came later: a migration makes the table as it first was. */
export function createTable(table: string, { without = [] as readonly string[] } = {}): Statement {
  // The columns keep the order in which `tables` lists them. 'Location' without 'color' becomes
  // "id integer primary key AUTOINCREMENT,name TEXT NOT NULL". A name in `without` that the table
  // does not have is ignored, and an unknown table leaves an empty list, which SQLite rejects as a
  // syntax error.
  const columns = Object.keys(schema[table] ?? {})
    .filter(column => !without.includes(column))
    .map(column => definition(table, column));
  // There is no IF NOT EXISTS, so the statement fails on a table that is already there; the caller
  // has to know that it is missing.
  return [`CREATE TABLE ${table} (${columns.join(',')})`];
}

/** Existing rows need something in a column that may not be empty. */
export function addColumn(table: string, column: string): Statement {
  // The definition is today's, so a column has to be entered in `tables` before it can be added.
  // This does not work for `id`, as SQLite adds no primary key to an existing table.
  const added = definition(table, column);
  // Text gets an empty string and everything else the number 0, which suits both integer and real
  // columns. The choice matters only if the next line uses it.
  const filler = added.endsWith('TEXT NOT NULL') ? " DEFAULT ''" : ' DEFAULT 0';
  // SQLite refuses to add a NOT NULL column without a default that is not null. `gameId` of Plays
  // thus becomes "gameId integer NOT NULL DEFAULT 0". `color` of Player may be null and gets
  // nothing, and `copies` of BoardGame ends with its own "default 1", so no second default is put
  // after it.
  return [`ALTER TABLE ${table} ADD ${added}${added.endsWith('NOT NULL') ? filler : ''};`];
}

/** The tables that the file really has, SQLite's own included. */
export const getTableNames = (database: Database): Promise<string[]> =>
  database.all("SELECT name FROM sqlite_master WHERE type = 'table' ORDER BY name", [], row =>
    String(row.name),
  );

/** The statement that made a table; null if there is none. */
export async function getSQL(database: Database, table: string): Promise<string | null> {
  // Here the table's name is compared as a value, so it can be bound. The comparison heeds upper
  // and lower case, unlike SQLite's own lookup of tables: 'plays' finds nothing although `Plays`
  // exists. A query that fails is turned into an empty list and ends as null as well, so null
  // alone does not prove that the table is missing.
  const [sql = null] = await database
    .all("SELECT sql FROM sqlite_master WHERE type = 'table' AND name = ?", [table], row =>
      String(row.sql),
    )
    .catch(() => []);
  // SQLite keeps this text up to date when a column is added, so it shows later columns too and
  // not just those of the first CREATE TABLE.
  return sql;
}
