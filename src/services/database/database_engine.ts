import init from '@sqlite.org/sqlite-wasm';
import type { Value } from '#/models/repository/record';
import { nameStorageError } from '#/services/storage_error';

type SqliteFile = InstanceType<Awaited<ReturnType<typeof init>>['oo1']['DB']>;
type Sqlite = Awaited<ReturnType<typeof init>> & {
  /** The package's own types forget this one. */
  capi: {
    sqlite3_get_autocommit(file: SqliteFile): number;
    sqlite3_set_authorizer(
      file: SqliteFile,
      allow: (_: unknown, action: number, table: string) => number,
      _: 0,
    ): number;
  };
};
type Prepared = ReturnType<SqliteFile['prepare']>;

/** The values that a "?" can stand for. A list is passed as one value, and `json_each(?)` takes it apart. */
export type Bound = Value | boolean | readonly (string | number)[];

export type Statement = readonly [sql: string, values?: readonly Bound[]];

/** The names are sent once, not with every row. */
export type Answer = Readonly<{ names: readonly string[]; rows: readonly (readonly Value[])[] }>;

export type Change = Readonly<{
  id: number;
  changes: number;
  /** The tables whose changes are final: none while a transaction may still be undone. */
  tables: readonly string[];
}>;

/** A prepared statement with the tables that it writes to. */
type Known = Readonly<{ statement: Prepared; writes: ReadonlySet<string> }>;

/** What surrounds the open file. */
type Files = Readonly<{ release: () => void; deleteOthers: () => void }>;

export function loadSqlite(): ReturnType<typeof init> {
  // SQLite prints every error that it also throws, and warns of kinds of storage that are not used here.
  Object.assign(globalThis, { sqlite3ApiConfig: { warn: () => {} } });
  return init();
}

/** SQLite itself. It works at once and without waiting, so it lives where it can block nobody. */
export class DatabaseEngine {
  readonly #sqlite: Sqlite;
  readonly #file: SqliteFile;
  readonly #files: Files;
  /** Statements hold no values, so there are only as many as the code has questions. */
  readonly #prepared = new Map<string, Known>();
  /** The tables of the statement that SQLite prepares just now. */
  #writes = new Set<string>();
  /** Tables that the open transaction has changed. */
  readonly #changed = new Set<string>();

  constructor(
    sqlite: Awaited<ReturnType<typeof init>>,
    file: SqliteFile,
    files: Files = { release: () => {}, deleteOthers: () => {} },
  ) {
    this.#sqlite = sqlite as Sqlite;
    this.#file = file;
    this.#files = files;
    const { SQLITE_INSERT, SQLITE_UPDATE, SQLITE_DELETE } = sqlite.capi;
    const writes: readonly number[] = [SQLITE_INSERT, SQLITE_UPDATE, SQLITE_DELETE];
    // Unlike the hook for changed rows, it also knows of a table that is emptied as a whole.
    this.#sqlite.capi.sqlite3_set_authorizer(
      file,
      (_, action, table) => {
        if (writes.includes(action) && !table.startsWith('sqlite_')) this.#writes.add(table);
        return 0;
      },
      0,
    );
  }

  read(sql: string, values: readonly Bound[]): Answer {
    return this.#execute(sql, values, statement => {
      const rows: Value[][] = [];
      let hasRow = statement.step();
      // After the first step: a column may have been added since the statement was prepared.
      const names = statement.getColumnNames([]);
      for (; hasRow; hasRow = statement.step()) rows.push(statement.get([]) as Value[]);
      return { names, rows };
    });
  }

  run(sql: string, values: readonly Bound[]): Change {
    return this.#execute(sql, values, (statement, writes) => {
      statement.step();
      const id = this.#sqlite.capi.sqlite3_last_insert_rowid(this.#file);
      const changes = Number(this.#file.changes());
      if (changes > 0) for (const table of writes) this.#changed.add(table);
      return { id: Number(id), changes, tables: this.#takeChanged(sql) };
    });
  }

  #takeChanged(sql: string): readonly string[] {
    if (this.#sqlite.capi.sqlite3_get_autocommit(this.#file) === 0) return [];
    const tables = sql === 'ROLLBACK' ? [] : [...this.#changed];
    this.#changed.clear();
    return tables;
  }

  /** Must run inside a transaction. Gives the errors of the statements that were skipped. */
  runAll(statements: readonly Statement[], skipFailing: boolean): Error[] {
    const errors: Error[] = [];
    for (const [sql, values = []] of statements) {
      try {
        this.run(sql, values);
      } catch (error) {
        // A full disk ends the transaction by itself; what follows would be stored on its own.
        const isOver = this.#sqlite.capi.sqlite3_get_autocommit(this.#file) !== 0;
        if (!skipFailing || isOver) throw error;
        errors.push(error as Error);
      }
    }
    return errors;
  }

  /** The file as it is now, byte for byte what another program opens. */
  export(): Uint8Array {
    const bytes = this.#sqlite.capi.sqlite3_js_db_export(this.#file);
    // Says that no write-ahead log lies beside the file: what was in it is part of these bytes.
    bytes.set([1, 1], 18);
    return bytes;
  }

  close(): void {
    for (const { statement } of this.#prepared.values()) statement.finalize();
    this.#file.close();
    this.#files.release();
  }

  /** From now on, this file is the one that is opened. */
  deleteOtherFiles(): void {
    this.#files.deleteOthers();
  }

  #prepare(sql: string): Known {
    const known = this.#prepared.get(sql);
    if (known) return known;
    this.#writes = new Set();
    const prepared = { statement: this.#file.prepare(sql), writes: this.#writes };
    this.#prepared.set(sql, prepared);
    return prepared;
  }

  #execute<T>(
    sql: string,
    values: readonly Bound[],
    work: (statement: Prepared, writes: ReadonlySet<string>) => T,
  ): T {
    const { statement, writes } = this.#prepare(sql);
    if (statement.parameterCount !== values.length) {
      throw new Error(`${values.length} values for ${statement.parameterCount} "?" in ${sql}`);
    }
    try {
      if (values.length > 0) {
        statement.bind(values.map(toBindable));
      }
      return work(statement, writes);
    } catch (error) {
      throw nameStorageError(error);
    } finally {
      // Its own `reset` would raise the error once more and hide this one.
      this.#sqlite.capi.sqlite3_reset(statement);
    }
  }
}

const toBindable = (value: Bound) =>
  typeof value === 'object' ? value && JSON.stringify(value) : value;
