import { DatabaseService } from '#/services/repositories/database_service';

/**
 * - "deleteFile": no row needs this picture any more, as far as is known.
 * - "restoreLog": a backup is being read, or its rows are on their way.
 * - "restorePictures": a log was restored whose pictures are still on their way.
 * - "begunPlay": a play is being written down, which is the subject.
 * - "waitingPlay": the application was closed over such a play.
 * - "begunPlayNotes", "begunGameNotes": notes of the play or game `entryId` are being written.
 */
type Task =
  'deleteFile' | 'restoreLog' | 'restorePictures' | 'begunPlay' | 'waitingPlay' | BegunNotes;

export type BegunNotes = 'begunPlayNotes' | 'begunGameNotes';

/**
 * Stores tasks outside of the database that follow a commit. They are noted in the same transaction, so that
 * none is forgotten when the page is closed in between.
 */
export class RepositoryPendingService extends DatabaseService {
  getPending(task: Task, entryId: number | null = null): Promise<string[]> {
    return this.database.all(
      'SELECT DISTINCT subject FROM Pending WHERE task = ? AND entryId IS ?',
      [task, entryId],
      row => String(row.subject),
    );
  }

  addPending(task: Task, subject = '', entryId: number | null = null): Promise<unknown> {
    return this.database.run('INSERT INTO Pending (task, subject, entryId) VALUES (?, ?, ?)', [
      task,
      subject,
      entryId,
    ]);
  }

  /** For a task that there is only once, or once for each entry. null when there is nothing left to do. */
  setPending(task: Task, subject: string | null, entryId: number | null = null): Promise<void> {
    return this.transaction(async tx => {
      await tx.database.run('DELETE FROM Pending WHERE task = ? AND entryId IS ?', [task, entryId]);
      if (subject !== null) await tx.addPending(task, subject, entryId);
    });
  }

  /** All subjects, or only the given one. */
  movePending(from: Task, to: Task, subject: string | null = null): Promise<unknown> {
    return this.database.run(
      'UPDATE Pending SET task = ? WHERE task = ? AND subject = coalesce(?, subject)',
      [to, from, subject],
    );
  }

  deletePending(task: Task, subjects: readonly string[] = ['']): Promise<unknown> {
    return this.database.run(
      'DELETE FROM Pending WHERE task = ? AND subject IN (SELECT value FROM json_each(?))',
      [task, subjects],
    );
  }
}
