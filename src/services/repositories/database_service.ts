import type { Database } from '#/services/database/database';
import { repairSchema } from '#/services/database/database_migrations';
import { sharedDatabase } from '#/services/database/shared_database';

/**
 * The base of every repository. A repository holds nothing, so anybody may make one at any time;
 * all of them ask the same database. A subclass takes the same argument and passes it on.
 */
export class DatabaseService {
  /** The handle of a running transaction. Services that a repository makes get it, too. */
  protected readonly inner: Database | null;

  constructor(inner: Database | null = null) {
    this.inner = inner;
  }

  get database(): Database {
    return this.inner ?? sharedDatabase();
  }

  /** All that `work` changes through the repository it gets is stored, or nothing of it. */
  transaction<T>(work: (inner: this) => Promise<T>): Promise<T> {
    const Service = this.constructor as new (inner: Database) => this;
    return this.database.transaction(inner => work(new Service(inner)));
  }

  /**
   * The same repository for a long job. It reports its changes to `onChange`, which has to tell the listeners
   * of the log.
   */
  reportingTo(onChange: (tables: readonly string[]) => void): this {
    const Service = this.constructor as new (inner: Database) => this;
    return new Service(this.database.reportingTo(onChange));
  }

  /** Brings back missing tables and columns; rows stay as they are. */
  fixDataBase(): Promise<void> {
    return repairSchema(this.database);
  }
}
