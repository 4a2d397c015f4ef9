import { pointInTime } from '#/extensions/date_time';
import { PlayVersion } from '#/models/play_texts';
import {
  type BggChange,
  type BggChangeKind,
  BggChangeRepository,
} from '#/models/repository/bgg_change_repository';
import {
  flag,
  integer,
  optional,
  queryRecord,
  type RowOf,
  type Stored,
  text,
  withDefault,
} from '#/models/repository/record';
import type { Bound } from '#/services/database/database_engine';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** BGG answers with what it knew a while ago, and a long log takes minutes to arrive. */
export const MINUTES_TO_DISTRUST_BGG = 60;

/** BGG also answers with a refusal when it is only too busy, and the wording does not tell the difference. */
const MINUTES_TO_RESPECT_REFUSALS = 60;

/**
 * Stores how far this device and BGG agree. Changes that BGG does not have yet are noted in the transaction
 * that makes them, so that none is lost when the application is closed.
 */
export class RepositoryBggChangesService extends DatabaseService {
  readonly #changes = new Table(this, BggChangeRepository);

  /** The changes of one kind by the ids of their entries: all, or those of `entryIds`. */
  async getChanges<Kind extends BggChangeKind>(
    kind: Kind,
    entryIds: readonly number[] | null = null,
  ): Promise<ReadonlyMap<number, BggChange<Kind>>> {
    const some = entryIds ? 'AND entryId IN (SELECT value FROM json_each(?))' : '';
    const changes = await this.#read<Kind>(`kind = ? ${some}`, [
      kind,
      ...(entryIds ? [entryIds] : []),
    ]);
    return new Map(changes.map(change => [change.entryId, change]));
  }

  async getChange<Kind extends BggChangeKind>(
    kind: Kind,
    entryId: number,
  ): Promise<BggChange<Kind> | null> {
    return (await this.getChanges(kind, [entryId])).get(entryId) ?? null;
  }

  /** For each play by its id, or game by its BGG id: in which account it is, and when BGG got it. */
  async getOwners(kind: 'play' | 'entry'): Promise<ReadonlyMap<number, Owner>> {
    const rows = await this.database.all(
      `SELECT entryId, username, json_extract(data, '$.addedDate') AS addedDate FROM BggChange
       WHERE kind = ?`,
      [kind],
      Owner.fromMap,
    );
    return new Map(rows.map(owner => [owner.entryId, owner]));
  }

  /**
   * The accounts of these plays, or of the entries of these games, each once, and whether BGG has any of them there or
   * may have got it. Without games that BGG does not know. `username`: null if nothing was noted.
   */
  getAccounts(kind: 'play' | 'entry', ids: readonly number[]): Promise<RowOf<typeof Account>[]> {
    const source =
      kind === 'play'
        ? `bggPlayId > 0 OR json_array_length(data, '$.base') > 0 AS isOnBgg
           FROM Plays JOIN BoardGame ON BoardGame.id = gameId
           LEFT JOIN BggChange ON kind = 'play' AND entryId = Plays.id WHERE Plays.id`
        : `bggCollId > 0 OR json_extract(data, '$.addedDate') > '' AS isOnBgg
           FROM BoardGame
           LEFT JOIN BggChange ON kind = 'entry' AND entryId = bggId WHERE BoardGame.id`;
    return this.database.all(
      `SELECT DISTINCT BggChange.username, ${source} IN (SELECT value FROM json_each(?)) AND bggId > 0`,
      [ids],
      Account.fromMap,
    );
  }

  /** Changes that BGG's lists may not show yet. What an import has noted was not sent, but came from there. */
  getRecentChanges(): Promise<BggChange[]> {
    const date = oldest();
    return this.#read(
      `doneDate IS NULL OR (kind = 'deletedPlay' AND doneDate > ?)
       OR json_extract(data, '$.sentDate') > ? OR json_extract(data, '$.addedDate') > ?`,
      [date, date, date],
    );
  }

  /** Unsent changes, the oldest first; with `username`, only those that this account can send. */
  getUnsentChanges<Kind extends BggChangeKind>(
    kinds: readonly Kind[],
    username: string | null = null,
  ): Promise<BggChange<Kind>[]> {
    return this.#read(
      `doneDate IS NULL AND kind IN (SELECT value FROM json_each(?))
       AND (? IS NULL OR username IS NULL OR username = ? COLLATE NOCASE)`,
      [kinds, username, username],
    );
  }

  /** Without what BGG refused lately. */
  async getChangesToSend(username: string): Promise<BggChange[]> {
    const hourAgo = pointInTime(MINUTES_TO_RESPECT_REFUSALS);
    const changes = await this.getUnsentChanges(['play', 'deletedPlay', 'entry'], username);
    return changes.filter(({ data: { refusedDate = '' } }) => refusedDate < hourAgo);
  }

  /**
   * Takes the place of what was noted of the same entry, under another id: an answer to the older
   * change settles nothing. It is sent at once, whatever BGG has refused before. The reason stays, as the user has
   * heard it.
   */
  note<Kind extends BggChangeKind>(
    kind: Kind,
    entryId: number,
    change: Pick<BggChange<Kind>, 'username' | 'data'>,
  ): Promise<void> {
    return this.noteEach(kind, [{ entryId, ...change }]);
  }

  /** The same for many at once. */
  noteEach<Kind extends BggChangeKind>(
    kind: Kind,
    changes: readonly Pick<BggChange<Kind>, 'entryId' | 'username' | 'data'>[],
  ): Promise<void> {
    const noted = changes.map(change => {
      const { refusedDate: _, ...data } = change.data;
      return { ...change, kind, data, doneDate: null };
    });
    return this.noteAll(noted as unknown as Omit<BggChange<Kind>, 'id'>[]);
  }

  noteAll<Kind extends BggChangeKind>(
    changes: readonly Omit<BggChange<Kind>, 'id'>[],
  ): Promise<void> {
    return this.transaction(async tx => {
      for (const kind of new Set(changes.map(change => change.kind))) {
        const ids = changes.filter(change => change.kind === kind).map(({ entryId }) => entryId);
        await tx.forget(kind, ...ids);
      }
      await tx.#changes.insertAll(
        changes.map(change => ({ ...change, id: null, data: toText(change) })),
      );
    });
  }

  /** The same change with more known of it. */
  async setData<Kind extends BggChangeKind>(
    change: BggChange<Kind>,
    data: BggChange<Kind>['data'],
    username = change.username,
  ): Promise<number> {
    return this.#changes.set(change.id, { username, data: toText({ kind: change.kind, data }) });
  }

  /** The same for many at once. */
  setEachData(changes: readonly BggChange[]): Promise<void> {
    return this.#changes.setEach(changes.map(change => [change.id, { data: toText(change) }]));
  }

  /** The same, from what is known by now: edits of the user change the same note. */
  revise<Kind extends BggChangeKind>(
    kind: Kind,
    entryId: number,
    revise: (data: BggChange<Kind>['data']) => BggChange<Kind>['data'],
  ): Promise<void> {
    return this.transaction(async tx => {
      const change = await tx.getChange(kind, entryId);
      if (!change) throw new Error('It was deleted before it was sent');
      await tx.setData(change, revise(change.data));
    });
  }

  /**
   * Before the first import, an edit of what an older version has imported is noted for whoever is signed in. By now,
   * the lists of `username` tell whose it is. What the wrong account was refused has no meaning.
   */
  async correctOwner(kind: 'play' | 'entry', username: string, owner: string): Promise<void> {
    const isGuessed =
      kind === 'play'
        ? "json_extract(data, '$.isAssumed')"
        : `json_extract(data, '$.lastmodified') IS NULL
           AND entryId IN (SELECT bggId FROM BoardGame WHERE visible = 1 AND bggCollId > 0)`;
    await this.database.run(
      `UPDATE BggChange SET username = ?, data = json_remove(data, '$.refusal', '$.refusedDate')
       WHERE kind = ? AND username <> ? COLLATE NOCASE AND (username = ? COLLATE NOCASE OR ?)
         AND ${isGuessed}`,
      [owner, kind, owner, username, owner === username],
    );
  }

  /** For an account that has another name on BGG by now. */
  renameAccount(former: string, username: string): Promise<void> {
    return this.transaction(async ({ database }) => {
      const names = [username, former];
      const renames = [
        'BggChange SET username = ? WHERE username',
        'BggNote SET username = ? WHERE username',
        "BggNote SET data = json_set(data, '$.owner', ?) WHERE json_extract(data, '$.owner')",
        'Player SET bggUsername = ? WHERE bggUsername',
      ];
      for (const each of renames) await database.run(`UPDATE ${each} = ? COLLATE NOCASE`, names);
    });
  }

  /** An earlier refusal has no meaning any more. */
  async setDone(id: number): Promise<void> {
    await this.database.run(
      `UPDATE BggChange SET doneDate = ?, data = json_remove(data, '$.refusal', '$.refusedDate')
       WHERE id = ?`,
      [pointInTime(), id],
    );
  }

  /** Refused changes stay, so that an import does not overwrite them with BGG's version. */
  async setRefused(id: number, refusal: string): Promise<void> {
    await this.database.run(
      `UPDATE BggChange SET data = json_patch(data, json_object('refusal', ?, 'refusedDate', ?))
       WHERE id = ?`,
      [refusal, pointInTime(), id],
    );
  }

  /**
   * Changes that were noted while the clock was ahead would wait until that time. They get the present time
   * instead.
   */
  mendDates(): Promise<void> {
    return this.transaction(async tx => {
      const now = pointInTime();
      const mend = (date: string) => (date > now ? now : date);
      const changes = await tx.#changes.all('WHERE doneDate IS NULL OR doneDate > ?', [oldest()]);
      for (const { id, data, doneDate } of changes) {
        const mended = {
          data: data.replace(/(?<=Date":")[^"]+/g, mend),
          doneDate: doneDate && mend(doneDate),
        };
        if (mended.data !== data || mended.doneDate !== doneDate) await tx.#changes.set(id, mended);
      }
    });
  }

  forget(kind: BggChangeKind, ...entryIds: readonly number[]): Promise<number> {
    return this.#changes.deleteAll(
      'WHERE kind = ? AND entryId IN (SELECT value FROM json_each(?))',
      [kind, entryIds],
    );
  }

  forgetChanges(ids: readonly number[]): Promise<number> {
    return this.#changes.deleteAll('WHERE id IN (SELECT value FROM json_each(?))', [ids]);
  }

  async #read<Kind extends BggChangeKind>(
    condition: string,
    values: readonly Bound[],
  ): Promise<BggChange<Kind>[]> {
    const rows = await this.#changes.all(`WHERE ${condition} ORDER BY id`, values);
    return rows.map(row => toChange<Kind>(row));
  }
}

type Owner = RowOf<typeof Owner>;
const Owner = queryRecord({
  entryId: integer,
  username: optional(text),
  addedDate: withDefault(text, ''),
});

const Account = queryRecord({ username: optional(text), isOnBgg: flag });

const oldest = () => pointInTime(MINUTES_TO_DISTRUST_BGG);

function toText({ kind, data }: Readonly<{ kind: BggChangeKind; data: object }>): string {
  if (kind !== 'play') return JSON.stringify(data);
  const { base, ...others } = data as BggChange<'play'>['data'];
  return JSON.stringify({ ...others, base: base.map(PlayVersion.pack) });
}

/** After a while, BGG's lists show the latest version that it has answered, or one that was sent later. */
function toChange<Kind extends BggChangeKind>(row: Stored<BggChangeRepository>): BggChange<Kind> {
  const data = JSON.parse(row.data);
  if ('base' in data) {
    if (row.doneDate) data.unanswered = 0;
    const { sentDate = '', unanswered } = data;
    if (sentDate < oldest()) {
      data.base = data.base.slice(-1 - unanswered);
      delete data.outdated;
    }
  }
  if (row.kind === 'play') data.base = data.base.map(PlayVersion.unpack);
  return { ...row, data } as BggChange<Kind>;
}
