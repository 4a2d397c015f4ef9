import { pointInTime } from '#/extensions/date_time';
import {
  type BggNote,
  type BggNoteKind,
  BggNoteRepository,
} from '#/models/repository/bgg_note_repository';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** Notes for the next import. None of them is sent to BGG. */
export class RepositoryBggNotesService extends DatabaseService {
  readonly #notes = new Table(this, BggNoteRepository);

  async getNotes<Kind extends BggNoteKind>(kind: Kind): Promise<BggNote<Kind>[]> {
    const rows = await this.#notes.all('WHERE kind = ? ORDER BY id', [kind]);
    return rows.map(row => ({ ...row, data: JSON.parse(row.data) }));
  }

  async getImport(): Promise<BggNote<'import'> | null> {
    const [note = null] = await this.getNotes('import');
    return note;
  }

  /** The account of an import that is running or was interrupted; else null. */
  async getUnfinishedImport(): Promise<string | null> {
    const note = await this.getImport();
    return note && !note.doneDate ? note.username : null;
  }

  /** From now on, the import that the user wanted has to be completed. */
  noteImport(username: string, lastCollId: number, first = username): Promise<number> {
    return this.transaction(async tx => {
      const { owner = first } = (await tx.getImport())?.data ?? {};
      await tx.#notes.deleteAll("WHERE kind = 'import'");
      return tx.add('import', { owner, lastCollId }, { username });
    });
  }

  add<Kind extends BggNoteKind>(
    kind: Kind,
    data: BggNote<Kind>['data'],
    { entryId = 0, username = null as string | null } = {},
  ): Promise<number> {
    return this.#notes.insert({ kind, entryId, username, data: JSON.stringify(data) });
  }

  setImportDone(): Promise<number> {
    return this.#notes.setAll({ doneDate: pointInTime() }, "WHERE kind = 'import'");
  }
}
