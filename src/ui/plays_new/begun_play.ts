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

/** The form over which the application was closed, once. */
export async function takeBegunPlay({ repository }: App): Promise<PlaysNewState | null> {
  const [text] = await repository.pendingService.getPending('begunPlay');
  if (text === undefined) return null;
  await repository.pendingService.setPending('begunPlay', null);
  const { format, form } = JSON.parse(text);
  return format === FORMAT ? { ...PlaysNewState.init(), ...form } : null;
}
