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

/** BGG's lists show within seconds what it was told, or minutes later. */
const [FIRST_LOOK, LAST_LOOK] = [20_000, 640_000];

/**
 * Sends what BGG has not heard of yet: there was no connection, or the application was closed too
 * soon. One after the other, as each signs in, and BGG locks out whoever does that too often. What
 * has to wait for BGG's lists is looked for again after `pause` milliseconds, then ever more rarely.
 */
export function startSendingChanges(services: Services, pause = FIRST_LOOK): void {
  const send = async () => {
    if ((await sendChanges(services)) !== 'WAITS' || pause > LAST_LOOK) return;
    setTimeout(() => startSendingChanges(services, pause * 2), pause);
  };
  inTurn('changes', send).catch(LogsModule.logErrorToDataBase);
}

/** Tells whether something has to wait. */
async function sendChanges(services: Services): Promise<Outcome> {
  const user = getBGGUser(services);
  if (!user) return 'FAILED';
  let failures = 0;
  let result: Outcome = 'DONE';
  const changes = await services.repository.bggChangesService.getUnsentChanges(user.username);
  for (const change of changes) {
    const outcome = await send(services, change).catch(error => {
      LogsModule.logErrorToDataBase(error);
      return 'FAILED';
    });
    failures = outcome === 'FAILED' ? failures + 1 : 0;
    if (failures === TOO_MANY_FAILURES) return 'FAILED';
    if (outcome === 'WAITS') result = outcome;
  }
  return result;
}

/** Whoever looks for one that was sent meanwhile finds nothing left to send. */
function send(services: Services, { kind, entryId }: BggChange): Promise<Outcome> {
  if (kind === 'play') return uploadPlay(services, entryId);
  if (kind === 'deletedPlay') return sendDeletedPlay(services, entryId);
  return uploadGame(services, entryId);
}
