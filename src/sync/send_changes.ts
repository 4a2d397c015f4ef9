import { inTurn } from '#/async/in_turn';
import { pointInTime } from '#/extensions/date_time';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { Outcome } from '#/sync/settle';
import { uploadGame } from '#/sync/upload_game';
import { sendDeletedPlay, uploadPlay } from '#/sync/upload_play';

/** So many in a row mean that there is no connection. */
const TOO_MANY_FAILURES = 3;

/** BGG's lists show within seconds what it was told, or minutes later. */
const [FIRST_LOOK, LAST_LOOK] = [20_000, 640_000];
let nextLook: ReturnType<typeof setTimeout> | undefined;

/** BGG ends a session after a while, and locks out users who sign in too often. */
const MINUTES_BETWEEN_TRIES = 15;

/**
 * An application may stay open for weeks: what failed is tried again when the connection is back, but
 * not after a refused sign-in.
 */
export function sendChangesOnReturn(services: Services): void {
  let last = pointInTime();
  services.platform.page.onReturn(of => {
    if (of === 'user' && last > pointInTime(MINUTES_BETWEEN_TRIES)) return;
    last = pointInTime();
    startSendingChanges(services);
  });
}

/**
 * Sends what BGG has not heard of yet: there was no connection, or the application was closed too soon. The
 * changes are sent one after the other, as BGG rejects too many requests at once. Changes that have to wait
 * for BGG's lists are tried again after `pause` milliseconds, then ever more rarely.
 */
export function startSendingChanges(services: Services, pause = FIRST_LOOK): void {
  const send = async () => {
    clearTimeout(nextLook);
    if ((await sendChanges(services)) !== 'WAITS' || pause > LAST_LOOK) return;
    nextLook = setTimeout(() => startSendingChanges(services, pause * 2), pause);
  };
  inTurn('changes', send).catch(LogsModule.logErrorToDataBase);
}

/** Tells whether something has to wait. */
async function sendChanges(services: Services): Promise<Outcome> {
  const { bggChangesService } = services.repository;
  const user = getBGGUser(services);
  if (!user || (await services.bgg.hasRefused(user))) return 'FAILED';
  await bggChangesService.mendDates();
  let failures = 0;
  let result: Outcome = 'DONE';
  const tried = new Set<number>();
  const getOthers = async () =>
    (await bggChangesService.getChangesToSend(user.username)).filter(({ id }) => !tried.has(id));
  // A play that was deleted on its way there has to be deleted once it was found.
  for (let changes = await getOthers(); changes.length > 0; changes = await getOthers()) {
    for (const change of changes) {
      tried.add(change.id);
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
