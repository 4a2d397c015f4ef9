import { useContext, useEffect, useRef } from 'react';
import { type App, useApp } from '#/app/app';
import { EntryIdContext, notOnStack, useIsOnTop } from '#/app/entry';
import { LogsModule } from '#/platform/logs_module';
import { PlaysNewState } from '#/store/new_play';

/** Increase it whenever a record in the form changes its shape. */
const FORMAT = 1;

/**
 * Keeps a form that has been begun for the next start: a game takes hours, and phones end what nobody
 * looks at. Saving the play deletes it together with that.
 */
export function useBegunPlay(isBegun: boolean): void {
  const { store, repository } = useApp();
  const { pendingService } = repository;
  const isGotReady = useContext(EntryIdContext) === notOnStack;
  const isKept = useRef(false);
  const keep = (text: string | null) => {
    if (text === null && !isKept.current) return;
    isKept.current = text !== null;
    pendingService.setPending('begunPlay', text).catch(LogsModule.logErrorToDataBase);
  };
  // Saving does not count as a change: its end would store the deleted form again.
  const form = { ...store.getState().newPlay, isAddingPlay: false, isResumed: true };
  const text = isBegun && !isGotReady ? JSON.stringify({ format: FORMAT, form }) : null;
  // A play that was logged above it has taken the note with it.
  const isOnTop = useIsOnTop();
  useEffect(() => {
    if (isOnTop || text === null) keep(text);
  }, [text, isOnTop]);
  useEffect(() => () => keep(null), []);
}

/** At the start, before the form of another play takes the note. */
export const keepBegunPlay = ({ repository }: App) =>
  repository.pendingService.movePending('begunPlay', 'waitingPlay');

/** A form over which the application was closed, once. It goes on waiting if it is not wanted any more. */
export async function takeWaitingPlay(
  { repository }: App,
  isWanted: () => boolean,
): Promise<PlaysNewState | null> {
  const { pendingService } = repository;
  const [text] = await pendingService.getPending('waitingPlay');
  if (text === undefined || !isWanted()) return null;
  // The phone may end the application again before the form is there.
  pendingService.movePending('waitingPlay', 'begunPlay', text).catch(LogsModule.logErrorToDataBase);
  const { format, form } = JSON.parse(text);
  return format === FORMAT ? { ...PlaysNewState.init(), ...form } : null;
}
