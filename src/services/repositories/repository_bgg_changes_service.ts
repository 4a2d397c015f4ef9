import { parseISO, pointInTime } from '#/extensions/date_time';
import {
  type BggChange,
  type BggChangeKind,
  BggChangeRepository,
} from '#/models/repository/bgg_change_repository';
import type { Stored } from '#/models/repository/record';
import type { Bound } from '#/services/database/database_engine';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** BGG answers with what it knew a while ago, and a long log takes minutes to arrive. */
export const MINUTES_TO_DISTRUST_BGG = 60;

/** BGG also refuses in words, and in any, what it is only too busy for. */
const MINUTES_TO_RESPECT_REFUSALS = 60;

/** What was deleted stays deleted. */
const lasting: readonly BggChangeKind[] = ['deletedPlay', 'deletedGame'];

/**
 * What BGG has not heard of yet. It is noted in the transaction of the change itself, so that it
 * holds wherever the application is closed. An import must not take BGG's older word for it, which
 * is why it stays here for a while after BGG has heard of it.
 */
export class RepositoryBggChangesService extends DatabaseService {
  readonly #changes = new Table(this, BggChangeRepository);

  getChanges<Kind extends BggChangeKind>(...kinds: readonly Kind[]): Promise<BggChange<Kind>[]> {
    return this.#read('kind IN (SELECT value FROM json_each(?))', [kinds]);
  }

  async getChange<Kind extends BggChangeKind>(
    kind: Kind,
    entryId: number,
  ): Promise<BggChange<Kind> | null> {
    const [change = null] = await this.#read<Kind>('kind = ? AND entryId = ?', [kind, entryId]);
    return change;
  }

  /** Those that a user can send, the oldest first. What BGG refused waits, unless the user asks for it. */
  getUnsentChanges(username: string, { withRefused = false } = {}): Promise<BggChange[]> {
    return this.#read(
      `doneDate IS NULL AND (username IS NULL OR username = ? COLLATE NOCASE)
        AND (? OR json_extract(data, '$.refusal') IS NULL OR json_extract(data, '$.refusedDate') < ?)`,
      [username, Number(withRefused), pointInTime(MINUTES_TO_RESPECT_REFUSALS)],
    );
  }

  /**
   * Takes the place of what was noted of the same entry, under another id: an answer to the older
   * change settles nothing.
   */
  note<Kind extends BggChangeKind>(
    kind: Kind,
    entryId: number,
    { username, data }: Pick<BggChange<Kind>, 'username' | 'data'>,
  ): Promise<void> {
    return this.transaction(async tx => {
      await tx.#changes.deleteAll(`WHERE NOT ${recent}`, [lasting, ...oldest()]);
      await tx.forget(kind, entryId);
      await tx.#changes.insert({
        id: null,
        kind,
        entryId,
        username,
        data: JSON.stringify(data),
        doneDate: null,
      });
    });
  }

  /** The same change with more known of it. */
  async setData<Kind extends BggChangeKind>(
    { id }: BggChange<Kind>,
    data: BggChange<Kind>['data'],
  ): Promise<number> {
    return this.#changes.set(id, { data: JSON.stringify(data) });
  }

  setDone(ids: readonly number[]): Promise<number> {
    return this.#changes.setAll(
      { doneDate: pointInTime() },
      'WHERE id IN (SELECT value FROM json_each(?))',
      [ids],
    );
  }

  /** They stay, so that an import does not take BGG's word for them. */
  async setRefused(ids: readonly number[], refusal: string): Promise<void> {
    await this.database.run(
      `UPDATE BggChange SET data = json_patch(ifnull(data, '{}'), json_object('refusal', ?, 'refusedDate', ?))
       WHERE id IN (SELECT value FROM json_each(?))`,
      [refusal, pointInTime(), ids],
    );
  }

  /** What was noted while the clock was ahead would wait until it is that late: it counts from now on. */
  mendDates(): Promise<void> {
    return this.transaction(async tx => {
      const now = pointInTime();
      // Older versions noted local time, which has no "T" between the day and the hour.
      const isAhead = (date: string) => Date.parse(date.replace(' ', 'T')) > Date.parse(now);
      const mend = (name: string, value: unknown) =>
        /^(date|addedDate|refusedDate)$/.test(name) && typeof value === 'string' && isAhead(value)
          ? now
          : value;
      for (const { id, data, doneDate } of await tx.#changes.all()) {
        const mended = {
          data: data && JSON.stringify(JSON.parse(data), mend),
          doneDate: doneDate && isAhead(doneDate) ? now : doneDate,
        };
        if (mended.data !== data || mended.doneDate !== doneDate) await tx.#changes.set(id, mended);
      }
    });
  }

  forget(kind: BggChangeKind, entryId: number): Promise<number> {
    return this.#changes.deleteAll('WHERE kind = ? AND entryId = ?', [kind, entryId]);
  }

  forgetChanges(ids: readonly number[]): Promise<number> {
    return this.#changes.deleteAll('WHERE id IN (SELECT value FROM json_each(?))', [ids]);
  }

  async #read<Kind extends BggChangeKind>(
    condition: string,
    values: readonly Bound[],
  ): Promise<BggChange<Kind>[]> {
    const rows = await this.#changes.all(`WHERE ${condition} AND ${recent} ORDER BY id`, [
      ...values,
      lasting,
      ...oldest(),
    ]);
    return rows.map(row => toChange<Kind>(row));
  }
}

/** Older versions noted local time, which has no "Z" at its end. */
const recent = `(doneDate IS NULL OR kind IN (SELECT value FROM json_each(?))
  OR doneDate > CASE WHEN doneDate LIKE '%Z' THEN ? ELSE ? END)`;

function oldest(): readonly [utc: string, local: string] {
  const time = pointInTime(MINUTES_TO_DISTRUST_BGG);
  return [time, parseISO(time)];
}

const toChange = <Kind extends BggChangeKind>({ data, ...row }: Stored<BggChangeRepository>) =>
  ({ ...row, data: JSON.parse(data ?? 'null') }) as BggChange<Kind>;
