import { useEffect, useRef } from 'react';
import { type App, useApp } from '#/app/app';
import { LogsModule } from '#/platform/logs_module';
import type { PlaysNewState } from '#/store/new_play';

/** Whatever this code becomes has another address: no version has to understand what another wrote. */
const writer = import.meta.url;

/**
 * Keeps a form that has been begun for the next start: a game takes hours, and phones end what nobody
 * looks at. Saving the play deletes it together with that.
 */
export function useBegunPlay(isBegun: boolean): void {
  const { store, repository } = useApp();
  const { pendingService } = repository;
  const isKept = useRef(false);
  const keep = (text: string | null) => {
    isKept.current = text !== null;
    pendingService.setPending('begunPlay', text).catch(LogsModule.logErrorToDataBase);
  };
  // Saving is no change: its end must not bring back what it has deleted.
  const form = { ...store.getState().newPlay, isAddingPlay: false, isResumed: true };
  const text = isBegun ? JSON.stringify({ writer, form }) : null;
  useEffect(() => {
    if (text !== null) keep(text);
  }, [text]);
  // The same page may be got ready while another one is filled in.
  useEffect(() => () => void (isKept.current && keep(null)), []);
}

/** The form over which the application was closed, once. */
export async function takeBegunPlay({ repository }: App): Promise<PlaysNewState | null> {
  const [text] = await repository.pendingService.getPending('begunPlay');
  if (text === undefined) return null;
  await repository.pendingService.setPending('begunPlay', null);
  const begun = JSON.parse(text);
  return begun.writer === writer ? begun.form : null;
}
