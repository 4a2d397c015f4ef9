import { CustomFieldEntities } from '#/models/enumerations';
import { readIds } from '#/models/stored_values';
import type { Database } from '#/services/database/database';
import type { Bound } from '#/services/database/database_engine';
import type { TableName } from '#/services/database/database_schema';

/**
 * How the rows of the log name each other. Deleting, merging, looking for what nobody uses, and
 * cleaning a restored log all follow this list, so a new reference only has to be entered here.
 *
 * - "part": the row belongs to the other one and goes with it.
 * - "use": the row makes no sense without the other one, which is in use as long as the row stands.
 * - "link": the row stays and names nobody any more.
 * - "list": the column holds several ids ("3,7,12").
 * - "filter": such a list, where none means all.
 * - "lineup": such a filter that only lets pass what has all of them.
 */
type Reference = readonly [
  table: TableName,
  column: string,
  to: TableName,
  kind: 'part' | 'use' | 'link' | 'list' | 'filter' | 'lineup',
  /** Only the rows for which this is true. */
  condition?: string,
];

/** The other fields have their values in plays. */
const OF_GAMES = `fieldId IN (SELECT id FROM CustomField WHERE entity = ${CustomFieldEntities.indexOf('GAME')})`;
/** The other challenges name games by their BGG ids. */
const IS_LOCAL = "region = 'local'";

const references: readonly Reference[] = [
  ['Plays', 'gameId', 'BoardGame', 'use'],
  ['Campaign', 'gameId', 'BoardGame', 'use'],
  ['Lent', 'gameId', 'BoardGame', 'part'],
  ['FinalScoringCategory', 'gameId', 'BoardGame', 'part'],
  ['CustomData', 'entityId', 'BoardGame', 'part', OF_GAMES],
  ['BggNote', 'entryId', 'BoardGame', 'part', "kind = 'deletedGame'"],
  ['Pending', 'entryId', 'BoardGame', 'part', "task = 'begunGameNotes'"],
  ['League', 'games', 'BoardGame', 'list'],
  ['Mettings', 'games', 'BoardGame', 'list'],
  ['Challenge', 'gamesFilter', 'BoardGame', 'filter', IS_LOCAL],
  ['CustomField', 'selectedGames', 'BoardGame', 'filter'],

  ['PlayersPlays', 'playerId', 'Player', 'use'],
  ['PlayersCampaign', 'playerId', 'Player', 'use'],
  ['League', 'players', 'Player', 'list'],
  ['Mettings', 'players', 'Player', 'list'],
  ['Challenge', 'playersLocalIds', 'Player', 'lineup'],
  ['BggNote', 'entryId', 'Player', 'part', "kind = 'formerPlayer'"],

  ['Plays', 'locationId', 'Location', 'link'],
  ['League', 'locationId', 'Location', 'link'],
  ['Mettings', 'locationId', 'Location', 'link'],
  ['Challenge', 'locationsLocalIds', 'Location', 'filter'],
  ['BggNote', 'entryId', 'Location', 'part', "kind = 'formerLocation'"],

  ['Plays', 'mettingId', 'Mettings', 'link'],
  ['Plays', 'leagueId', 'League', 'link'],
  ['Plays', 'campaignId', 'Campaign', 'link'],
  ['PlayersCampaign', 'campaignId', 'Campaign', 'part'],

  ['PlayersPlays', 'playId', 'Plays', 'part'],
  ['Image', 'objectId', 'Plays', 'part', "imageType = 'play'"],
  ['CustomData', 'entityId', 'Plays', 'part', `NOT ${OF_GAMES}`],
  ['Pending', 'entryId', 'Plays', 'part', "task = 'begunPlayNotes'"],
  ['CustomData', 'playerId', 'PlayersPlays', 'part'],
  ['FinalScoring', 'playerId', 'PlayersPlays', 'part'],

  ['FinalScoring', 'categoryId', 'FinalScoringCategory', 'part'],
  ['CustomData', 'fieldId', 'CustomField', 'part'],
  ['ChallengePublicProgress', 'challengeId', 'Challenge', 'part'],
];

const referencesTo = (table: string) => references.filter(([, , to]) => to === table);

/** The columns that name a picture: a web address, or a file of the user. */
const pictures: Readonly<Record<string, readonly string[]>> = {
  BoardGame: ['urlThumb', 'urlImage'],
  Player: ['image'],
  Image: ['image'],
};

const AMONG = 'IN (SELECT value FROM json_each(?))';
/** Stands in a filter that nothing passes any more: without the deleted ids, too much would. */
const NOBODY = 0;

/**
 * Deletes the rows for which `rest` is true, and all that only they used. Files of pictures go after
 * the commit, see `Pending`. Gives the number of rows that were asked for.
 */
export async function deleteRows(
  database: Database,
  table: string,
  rest: string,
  values: readonly Bound[],
): Promise<number> {
  if (referencesTo(table).length === 0 && !pictures[table]) {
    return (await database.run(`DELETE FROM ${table} ${rest}`, values)).changes;
  }
  return database.transaction(async inner => {
    const ids = await readNumbers(inner, `SELECT id FROM ${table} ${rest}`, values);
    if (ids.length === 0) return 0;
    await forgetPictures(inner, table, ids);
    await inner.run(`DELETE FROM ${table} WHERE id ${AMONG}`, [ids]);
    const gone = new Set(ids);
    await follow(inner, table, { condition: AMONG, values: [ids], has: id => gone.has(id) });
    return ids.length;
  });
}

/** Deletes what names rows that are not there, as older versions left it behind. */
export async function deleteStrays(transaction: Database): Promise<void> {
  for (const table of new Set(references.map(([, , to]) => to))) {
    const known = new Set(await readNumbers(transaction, `SELECT id FROM ${table}`));
    const condition = `NOT IN (SELECT id FROM ${table})`;
    await follow(transaction, table, { condition, values: [], has: id => !known.has(id) });
  }
}

/** The ids that are gone, as the end of a condition and as a question. */
type Gone = Readonly<{
  condition: string;
  values: readonly Bound[];
  has: (id: number) => boolean;
}>;

async function follow(transaction: Database, to: string, gone: Gone): Promise<void> {
  for (const [table, column, , kind, condition = 'true'] of referencesTo(to)) {
    // NULL names no row, and SQLite takes it to be NOT IN an empty table.
    const rest = `WHERE ${column} IS NOT NULL AND ${column} ${gone.condition} AND ${condition}`;
    if (kind === 'part' || kind === 'use') {
      await deleteRows(transaction, table, rest, gone.values);
    } else if (kind === 'link') {
      await transaction.run(`UPDATE ${table} SET ${column} = NULL ${rest}`, gone.values);
    } else {
      await changeLists(transaction, table, column, condition, ids => {
        const left = ids.filter(id => !gone.has(id));
        const isLost =
          (kind === 'lineup' && left.length < ids.length) ||
          (kind === 'filter' && left.length === 0 && ids.length > 0);
        return isLost ? [NOBODY] : left;
      });
    }
  }
}

/**
 * After rows got other ids, or two rows became one: what named the old one names the new one from now
 * on, once.
 */
export async function replaceReferences(
  transaction: Database,
  to: string,
  newIds: ReadonlyMap<number, number>,
): Promise<void> {
  for (const [table, column, , kind, condition = 'true'] of referencesTo(to)) {
    if (kind === 'list' || kind === 'filter' || kind === 'lineup') {
      await changeLists(transaction, table, column, condition, ids => [
        ...new Set(ids.map(id => newIds.get(id) ?? id)),
      ]);
    } else {
      const sql = `UPDATE ${table} SET ${column} = ? WHERE ${column} = ? AND ${condition}`;
      await transaction.runAll([...newIds].map(([oldId, newId]) => [sql, [newId, oldId]]));
    }
  }
}

/** The ids of the rows that something else uses. */
export async function getUsedIds(database: Database, table: string): Promise<ReadonlySet<number>> {
  const used = new Set<number>();
  for (const [from, column, , kind, condition = 'true'] of referencesTo(table)) {
    if (kind === 'part') continue;
    const rows = await database.all(
      `SELECT DISTINCT ${column} AS ids FROM ${from} WHERE ${column} IS NOT NULL AND ${condition}`,
    );
    for (const { ids } of rows) for (const id of readIds(String(ids))) used.add(id);
  }
  return used;
}

/** Notes the files that these rows name, for when no row names them any more. */
export async function forgetPictures(
  transaction: Database,
  table: string,
  ids: readonly number[],
): Promise<void> {
  for (const column of pictures[table] ?? []) {
    await transaction.run(
      `INSERT INTO Pending (task, subject) SELECT 'deleteFile', ${column} FROM ${table}
       WHERE id ${AMONG} AND ${column} <> '' AND ${column} NOT LIKE 'http%'`,
      [ids],
    );
  }
}

const ALL_PICTURES = `SELECT picture FROM (${Object.entries(pictures)
  .flatMap(([table, names]) => names.map(name => `SELECT ${name} AS picture FROM ${table}`))
  .join(' UNION ')}) WHERE picture <> '' AND picture NOT LIKE 'http%'`;

/** All pictures that rows name, as they stand there. */
export const getPictures = (database: Database): Promise<string[]> =>
  database.all(ALL_PICTURES, [], ({ picture }) => String(picture));

/** The same as `forgetPictures` for a log that is about to be replaced. */
export const forgetAllPictures = (transaction: Database): Promise<unknown> =>
  transaction.run(
    `INSERT INTO Pending (task, subject) SELECT 'deleteFile', picture FROM (${ALL_PICTURES})`,
  );

async function changeLists(
  transaction: Database,
  table: string,
  column: string,
  condition: string,
  change: (ids: readonly number[]) => readonly number[],
): Promise<void> {
  const rows = await transaction.all(
    `SELECT id, ${column} AS ids FROM ${table} WHERE ${column} <> '' AND ${condition}`,
  );
  for (const { id, ids } of rows) {
    const old = readIds(String(ids));
    const list = change(old);
    if (list.join() === old.join()) continue;
    await transaction.run(`UPDATE ${table} SET ${column} = ? WHERE id = ?`, [
      list.join(','),
      id as number,
    ]);
  }
}

const readNumbers = (database: Database, sql: string, values: readonly Bound[] = []) =>
  database.all(sql, values, ({ id }) => id as number);
