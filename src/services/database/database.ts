import type { Value, Values } from '#/models/repository/record';
import type { Bound, Change, Statement } from '#/services/database/database_engine';
import { DatabaseQueue } from '#/services/database/database_queue';

type Listener = Readonly<{
  onError?: (error: unknown) => Promise<void>;
  /** The names of the tables that a statement or a transaction has changed. */
  onChange?: (tables: readonly string[]) => void;
}>;

/**
 * The few verbs that the repositories speak with. Statements of all callers run one after the
 * other; a transaction counts as one, and what happens inside it has a queue of its own.
 */
export class Database {
  readonly #queue: DatabaseQueue;
  readonly #listener: Listener;
  readonly #depth: number;

  constructor(queue: DatabaseQueue, listener: Listener = {}, depth = 0) {
    this.#queue = queue;
    this.#listener = listener;
    this.#depth = depth;
  }

  /** Another handle on the same file, whose changes somebody else hears of. */
  reportingTo(onChange: Listener['onChange']): Database {
    return new Database(this.#queue, { ...this.#listener, onChange }, this.#depth);
  }

  /** The rows of a question, each turned into what `read` makes of it. */
  all(sql: string, values?: readonly Bound[]): Promise<Values[]>;
  all<T>(sql: string, values: readonly Bound[], read: (row: Values) => T): Promise<T[]>;
  all(sql: string, values: readonly Bound[] = [], read = (row: Values): unknown => row) {
    return this.#attempt(async () => {
      const { names, rows } = await this.#queue.read(engine => engine.read(sql, values));
      // One after the other, so that only what `read` makes of a long list stays in memory.
      return rows.map(row => read(nameValues(names, row)));
    });
  }

  /** The single number that a question counts or adds up; null where there is nothing to add. */
  async number(sql: string, values: readonly Bound[] = []): Promise<number | null> {
    const [row = {}] = await this.all(sql, values);
    return Object.values(row)[0] as number | null;
  }

  /** Gives the id of an inserted row and the number of changed ones. */
  run(sql: string, values: readonly Bound[] = []): Promise<Change> {
    return this.#attempt(async () => {
      const change = await this.#queue.next(engine => engine.run(sql, values));
      this.#listener.onChange?.(change.tables);
      return change;
    });
  }

  /**
   * Many statements at once, in one transaction. If one fails, all are undone; or it is skipped, and its
   * error is among those returned.
   */
  runAll(statements: readonly Statement[], { skipFailing = false } = {}): Promise<Error[]> {
    return this.transaction(inner =>
      inner.#queue.next(engine => engine.runAll(statements, skipFailing)),
    );
  }

  /**
   * Runs `work` with a handle of its own. Its writes are stored together, or not at all if it raises an
   * error, and all its reads see the same state of the log.
   */
  transaction<T>(work: (inner: Database) => Promise<T>): Promise<T> {
    const level = `level${this.#depth}`;
    const [begin, commit, rollback] =
      this.#depth === 0
        ? ['BEGIN', 'COMMIT', 'ROLLBACK']
        : [`SAVEPOINT ${level}`, `RELEASE ${level}`, `ROLLBACK TO ${level}`];
    const run = async () => {
      const { result, tables } = await this.#queue.next(async engine => {
        const queue = new DatabaseQueue(Promise.resolve(engine));
        await engine.run(begin, []);
        try {
          const inner = new Database(queue, undefined, this.#depth + 1);
          const result = await Promise.race([work(inner), queue.standstill()]);
          await queue.end('The transaction is over');
          const { tables } = await engine.run(commit, []);
          return { result, tables };
        } catch (error) {
          await queue.end('The transaction has failed');
          await undo(async () => engine.run(rollback, []));
          throw error;
        }
      });
      this.#listener.onChange?.(tables);
      return result;
    };
    return this.#attempt(run);
  }

  /** The bytes of the file, for another program to open. */
  export(): Promise<Uint8Array> {
    return this.#attempt(() => this.#queue.next(engine => engine.export()));
  }

  /** Finishes what was asked for, then lets go of the file for good. */
  async close(): Promise<void> {
    const closed = this.#queue.next(engine => engine.close());
    await this.#queue.end('The database is closed');
    await closed;
  }

  async #attempt<T>(work: () => Promise<T>): Promise<T> {
    try {
      return await work();
    } catch (error) {
      await this.#listener.onError?.(error);
      throw error;
    }
  }
}

/** After some errors, as that of a full disk, SQLite has rolled back by itself and refuses. */
async function undo(rollback: () => Promise<unknown>): Promise<void> {
  await rollback().catch(() => {});
}

function nameValues(names: readonly string[], values: readonly Value[]): Values {
  const row: Record<string, Value> = {};
  for (let i = 0; i < names.length; i++) row[names[i] as string] = values[i] as Value;
  return row;
}
