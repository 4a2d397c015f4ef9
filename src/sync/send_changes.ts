import type { BggChange } from '#/models/repository/bgg_change_repository';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { Outcome } from '#/sync/settle';
import { uploadGame } from '#/sync/upload_game';
import { sendDeletedPlay, uploadPlay } from '#/sync/upload_play';

/** So many in a row mean that there is no connection. */
const TOO_MANY_FAILURES = 3;

/**
 * Sends what BGG has not heard of yet, one change after the other, as BGG rejects too many requests at once.
 * Tells whether something has to wait.
 */
export async function sendChanges(services: Services): Promise<Outcome> {
  const { bggChangesService } = services.repository;
  const user = getBGGUser(services);
  if (!user || (await services.bgg.hasRefused(user))) return 'FAILED';
  await bggChangesService.mendDates();
  let failures = 0;
  let result: Outcome = 'DONE';
  const tried = new Set<string>();
  const nameOf = ({ kind, entryId }: BggChange) => `${kind} ${entryId}`;
  const getOthers = async () =>
    (await bggChangesService.getChangesToSend(user.username)).filter(
      change => !tried.has(nameOf(change)),
    );
  // A play that was deleted on its way there has to be deleted once it was found.
  for (let changes = await getOthers(); changes.length > 0; changes = await getOthers()) {
    for (const change of changes) {
      tried.add(nameOf(change));
      const outcome = await send(services, change).catch(error => {
        LogsModule.logErrorToDataBase(error);
        return 'FAILED';
      });
      failures = outcome === 'FAILED' ? failures + 1 : 0;
      if (failures === TOO_MANY_FAILURES || (await services.bgg.hasRefused(user))) return 'FAILED';
      if (outcome === 'WAITS') result = outcome;
    }
  }
  return result;
}

/** If a change was sent meanwhile, its upload finds nothing left to do. */
function send(services: Services, { kind, entryId }: BggChange): Promise<Outcome> {
  if (kind === 'play') return uploadPlay(services, entryId);
  if (kind === 'deletedPlay') return sendDeletedPlay(services, entryId);
  return uploadGame(services, entryId);
}
