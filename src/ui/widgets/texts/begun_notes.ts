import type { App } from '#/app/app';
import { inTurn } from '#/async/in_turn';
import { LogsModule } from '#/platform/logs_module';
import type { BegunNotes } from '#/services/repositories/repository_pending_service';

/** The play or game whose notes they are. */
export type NotesOwner = Readonly<{ kind: BegunNotes; id: number | null }>;

/** What the user has written, and the stored notes from which it began. */
type Writing = Readonly<{ before: string; text: string }>;

let newest: Writing | null = null;

/**
 * Keeps what is being written for the next time that its editor opens: phones end what nobody looks at.
 * Letters can come faster than they are stored, so only the newest text is. null when there is nothing to keep.
 */
export async function keepBegunNotes(
  { repository }: App,
  { kind, id }: NotesOwner,
  writing: Writing | null,
): Promise<void> {
  newest = writing;
  await inTurn('begun notes', async () => {
    if (writing && writing !== newest) return;
    await repository.pendingService.setPending(kind, writing && JSON.stringify(writing), id);
  }).catch(LogsModule.logErrorToDataBase);
}

export async function readBegunNotes(
  { repository }: App,
  { kind, id }: NotesOwner,
): Promise<Writing | null> {
  const [text] = await repository.pendingService.getPending(kind, id);
  return text === undefined ? null : JSON.parse(text);
}
