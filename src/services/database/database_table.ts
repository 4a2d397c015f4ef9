import type { New, Stored, TableRecord, Value } from '#/models/repository/record';
import type { Database } from '#/services/database/database';
import type { Bound, Statement } from '#/services/database/database_engine';
import { deleteRows } from '#/services/database/references';

/** A row with the id of a stored one replaces it. */
export const insertStatement = (
  table: string,
  values: Readonly<Record<string, Value>>,
): Statement => [
  `INSERT OR REPLACE INTO ${table} (${Object.keys(values)}) VALUES (${Object.keys(values).map(() => '?')})`,
  Object.values(values),
];

/**
 * The plain statements of one table, made from the columns of its row record. To add a question,
 * find the repository that owns the table (it holds `#players = new Table(this, PlayerRepository)`):
 *
 * - Rows of the table: finish the sentence "SELECT * FROM Player ...", as in
 *   `this.#players.all('WHERE me = ? ORDER BY name', [1])`; `first` gives one row or null.
 * - Rows of several tables: `this.database.all(sql, values, SomeRecord.fromMap)`; a count or a sum:
 *   `this.database.number(sql, values)`.
 * - Values always stand as "?". A list is one value: `WHERE id IN (SELECT value FROM json_each(?))`.
 * - Changes that belong together: `this.transaction(async tx => ...)`, asking only `tx` inside.
 * - Errors are reported, and the schema is repaired, before they reach the caller: catch nothing here.
 */
export class Table<Row> {
  readonly #owner: Readonly<{ database: Database }>;
  readonly #record: TableRecord<Row>;

  constructor(owner: Readonly<{ database: Database }>, record: TableRecord<Row>) {
    this.#owner = owner;
    this.#record = record;
  }

  all(rest = '', values: readonly Bound[] = []): Promise<Stored<Row>[]> {
    const { table, fromMap } = this.#record;
    return this.#owner.database.all(
      `SELECT * FROM ${table} ${rest}`,
      values,
      row => fromMap(row) as Stored<Row>,
    );
  }

  async first(rest = '', values: readonly Bound[] = []): Promise<Stored<Row> | null> {
    const [row = null] = await this.all(`${rest} LIMIT 1`, values);
    return row;
  }

  get(id: number): Promise<Stored<Row> | null> {
    return this.first('WHERE id = ?', [id]);
  }

  /** Stores a new row and gives its id; an id that it may carry is left out. */
  async insert(row: New<Row>): Promise<number> {
    return this.#insert(this.#record.toMapWithoutId(row));
  }

  /** New rows at once: all or none, or with `skipFailing` all that can be stored. */
  async insertAll(rows: readonly New<Row>[], options?: { skipFailing: boolean }): Promise<void> {
    const { table, toMapWithoutId } = this.#record;
    await this.#owner.database.runAll(
      rows.map(row => insertStatement(table, toMapWithoutId(row))),
      options,
    );
  }

  /** Replaces a whole row. Gives the number of rows changed, as do the other changes. */
  async update(row: Row & Readonly<{ id: number | null }>): Promise<number> {
    return row.id === null
      ? 0
      : this.#set(this.#record.toMapWithoutId(row), 'WHERE id = ?', [row.id]);
  }

  set(id: number, changes: Partial<Row>): Promise<number> {
    return this.setAll(changes, 'WHERE id = ?', [id]);
  }

  async setAll(changes: Partial<Row>, rest = '', values: readonly Bound[] = []): Promise<number> {
    return this.#set(this.#record.toMapOf(changes), rest, values);
  }

  /** Changes of many rows at once, each with its own values: all or none. */
  async setEach(changes: readonly (readonly [id: number, changes: Partial<Row>])[]): Promise<void> {
    await this.#owner.database.runAll(
      changes.map(([id, row]) =>
        this.#updateStatement(this.#record.toMapOf(row), 'WHERE id = ?', [id]),
      ),
    );
  }

  /** Rows that only this one used are deleted with it, as by `deleteAll`. */
  delete(id: number): Promise<number> {
    return this.deleteAll('WHERE id = ?', [id]);
  }

  deleteAll(rest = '', values: readonly Bound[] = []): Promise<number> {
    return deleteRows(this.#owner.database, this.#record.table, rest, values);
  }

  async #insert(row: Readonly<Record<string, Value>>): Promise<number> {
    const [sql, values] = insertStatement(this.#record.table, row);
    return (await this.#owner.database.run(sql, values)).id;
  }

  async #set(
    row: Readonly<Record<string, Value>>,
    rest: string,
    values: readonly Bound[],
  ): Promise<number> {
    return (await this.#owner.database.run(...this.#updateStatement(row, rest, values))).changes;
  }

  #updateStatement(
    row: Readonly<Record<string, Value>>,
    rest: string,
    values: readonly Bound[],
  ): Statement {
    const columns = Object.keys(row).map(column => `${column} = ?`);
    const sql = `UPDATE ${this.#record.table} SET ${columns} ${rest}`;
    return [sql, [...Object.values(row), ...values]];
  }
}
