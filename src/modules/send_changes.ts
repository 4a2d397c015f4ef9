import { inTurn } from '#/extensions/in_turn';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import type { Outcome } from '#/modules/settle';
import { uploadGame } from '#/modules/upload_game';
import { sendDeletedPlay, uploadPlay } from '#/modules/upload_play';
import { LogsModule } from '#/platform/logs_module';

/** So many in a row mean that there is no connection, or that the password is wrong. */
const TOO_MANY_FAILURES = 3;

/**
 * Sends what BGG has not heard of yet: there was no connection, or the application was closed too
 * soon. One after the other, as each signs in, and BGG locks out whoever does that too often.
 */
export function startSendingChanges(services: Services): void {
  inTurn('changes', () => sendChanges(services)).catch(LogsModule.logErrorToDataBase);
}

async function sendChanges(services: Services): Promise<void> {
  const user = getBGGUser(services);
  if (!user) return;
  let failures = 0;
  const changes = await services.repository.bggChangesService.getUnsentChanges(user.username);
  for (const change of changes) {
    const outcome = await send(services, change).catch(error => {
      LogsModule.logErrorToDataBase(error);
      return 'FAILED';
    });
    failures = outcome === 'FAILED' ? failures + 1 : 0;
    if (failures === TOO_MANY_FAILURES) return;
  }
}

/** Whoever looks for one that was sent meanwhile finds nothing left to send. */
function send(services: Services, { kind, entryId }: BggChange): Promise<Outcome> {
  if (kind === 'play') return uploadPlay(services, entryId);
  if (kind === 'deletedPlay') return sendDeletedPlay(services, entryId);
  return uploadGame(services, entryId);
}
