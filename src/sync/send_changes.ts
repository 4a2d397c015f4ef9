import type { BggChange } from '#/models/repository/bgg_change_repository';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { Outcome } from '#/sync/settle';
import { uploadGame } from '#/sync/upload_game';
import { sendDeletedPlay, uploadPlay } from '#/sync/upload_play';

/** So many in a row mean that there is no connection. */
const TOO_MANY_FAILURES = 3;

/** Sends what BGG has not heard of yet. Tells how that ended. */
export async function sendChanges(services: Services): Promise<ReadonlySet<Outcome>> {
  const { bggChangesService } = services.repository;
  const outcomes = new Set<Outcome>();
  const user = getBGGUser(services);
  if (!user || (await services.bgg.hasRefused(user))) return outcomes;
  await bggChangesService.mendDates();
  const tried = new Set<string>();
  const nameOf = ({ kind, entryId }: BggChange) => `${kind} ${entryId}`;
  // A play that was deleted on its way there has to be deleted once it was found.
  while (!outcomes.has('FAILED')) {
    const changes = await bggChangesService.getChangesToSend(user.username);
    const others = changes.filter(change => !tried.has(nameOf(change)));
    if (others.length === 0) break;
    for (const change of others) tried.add(nameOf(change));
    const send = (change: BggChange) =>
      sendChange(services, change).catch(error => {
        LogsModule.logErrorToDataBase(error);
        return 'FAILED' as const;
      });
    for (const outcome of await sendEach(others, send)) outcomes.add(outcome);
  }
  return outcomes;
}

/** One after the other, as BGG rejects too many requests at once. After a refusal, the others are still sent. */
export async function sendEach<Change>(
  changes: readonly Change[],
  send: (change: Change, index: number) => Promise<Outcome>,
): Promise<ReadonlySet<Outcome>> {
  const outcomes = new Set<Outcome>();
  let failures = 0;
  for (const [index, change] of changes.entries()) {
    const outcome = await send(change, index);
    outcomes.add(outcome);
    failures = outcome === 'FAILED' ? failures + 1 : 0;
    if (failures === TOO_MANY_FAILURES) break;
  }
  return outcomes;
}

/** If a change was sent meanwhile, its upload finds nothing left to do. */
export function sendChange(services: Services, { kind, entryId }: BggChange): Promise<Outcome> {
  if (kind === 'play') return uploadPlay(services, entryId);
  if (kind === 'deletedPlay') return sendDeletedPlay(services, entryId);
  return uploadGame(services, entryId);
}
