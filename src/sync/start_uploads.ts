import { inTurn } from '#/async/in_turn';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** One play has one queue: uploads side by side would add a new play twice. */
export const queueOf = (id: number): string => `play ${id}`;

/** The first screen does without the code that speaks with BGG. */
const inBackground = (
  id: number,
  work: (uploads: typeof import('#/sync/upload_play')) => Promise<unknown>,
): void => {
  inTurn(queueOf(id), async () => work(await import('#/sync/upload_play'))).catch(
    LogsModule.logErrorToDataBase,
  );
};

/**
 * Tells BGG what was noted of a play, if the user has an account there. Nobody waits for it, as a
 * slow connection must not hold up the people at the table. What fails is made good at the next
 * start or import.
 */
export const startUpload = (services: Services, id: number): void =>
  inBackground(id, ({ upload }) => upload(services, id));

/** After a play was deleted here, which may still be on its way to BGG. */
export const startDeletion = (services: Services, id: number): void =>
  inBackground(id, ({ uploadDeletion }) => uploadDeletion(services, id));
