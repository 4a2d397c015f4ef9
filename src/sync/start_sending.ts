import { inTurn } from '#/async/in_turn';
import { pointInTime } from '#/extensions/date_time';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** BGG's lists show within seconds what it was told, or minutes later. */
const [FIRST_LOOK, LAST_LOOK] = [20_000, 640_000];
let nextLook: ReturnType<typeof setTimeout> | undefined;

/** BGG ends a session after a while, and locks out users who sign in too often. */
const MINUTES_BETWEEN_TRIES = 15;

/**
 * Sends BGG what was noted for it. Nobody waits for it, as a slow connection must not hold up the people at the
 * table. What fails is tried again with the next change, or at the next start. Changes that have to wait for
 * BGG's lists are tried again after `pause` milliseconds, then ever more rarely.
 */
export function startSendingChanges(services: Services, pause = FIRST_LOOK): void {
  const send = async () => {
    clearTimeout(nextLook);
    // The first screen does without the code that speaks with BGG.
    const { sendChanges } = await import('#/sync/send_changes');
    const outcomes = await sendChanges(services);
    if (!outcomes.has('WAITS') || pause > LAST_LOOK) return;
    nextLook = setTimeout(() => startSendingChanges(services, pause * 2), pause);
  };
  inTurn('changes', send).catch(LogsModule.logErrorToDataBase);
}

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
