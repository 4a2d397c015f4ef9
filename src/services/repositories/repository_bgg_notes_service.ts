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

  /** The only one of its kind. */
  async getNote<Kind extends BggNoteKind>(kind: Kind): Promise<BggNote<Kind> | null> {
    const [note = null] = await this.getNotes(kind);
    return note;
  }

  /** The account of an import that is running or was interrupted; else null. */
  async getUnfinishedImport(): Promise<string | null> {
    const note = await this.getNote('import');
    return note && !note.doneDate ? note.username : null;
  }

  /** Takes the place of the earlier note of its kind. */
  note<Kind extends BggNoteKind>(
    kind: Kind,
    data: BggNote<Kind>['data'],
    { username = null as string | null } = {},
  ): Promise<void> {
    return this.transaction(async tx => {
      await tx.#notes.deleteAll('WHERE kind = ?', [kind]);
      await tx.add(kind, data, { username });
    });
  }

  add<Kind extends BggNoteKind>(
    kind: Kind,
    data: BggNote<Kind>['data'],
    { entryId = 0, username = null as string | null } = {},
  ): Promise<number> {
    const note = { id: null, kind, entryId, username, doneDate: null };
    return this.#notes.insert({ ...note, data: JSON.stringify(data) });
  }

  setImportDone(): Promise<number> {
    return this.#notes.setAll({ doneDate: pointInTime() }, "WHERE kind = 'import'");
  }
}
