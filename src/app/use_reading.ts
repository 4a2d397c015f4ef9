import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import { type App, useApp } from '#/app/app';
import { keepCurrent } from '#/app/keep_current';
import { reading } from '#/lists/reading';
import type { TableName } from '#/services/database/database_schema';

/**
 * Reads content that only one view uses: null until it has been read. It is read again when one of the tables
 * has changed, or on request. `read` has to be the same function each time.
 */
export function useReading<T>(
  tables: readonly TableName[],
  read: (app: App) => Promise<T>,
): readonly [T | null, () => Promise<void>] {
  const app = useApp();
  const [answer, setAnswer] = useState<T | null>(null);
  const [failure, setFailure] = useState<Error | null>(null);
  const started = useRef(0);
  const load = useCallback(async () => {
    const number = ++started.current;
    const found = await read(app);
    if (number === started.current) setAnswer(found);
  }, [app, read]);
  // Callers write the list inline, so it is a new array each time.
  const [followed] = useState(tables);
  // The database searches while the browser paints the rest.
  useLayoutEffect(
    () => keepCurrent(app, [reading(followed, load)], setFailure),
    [app, followed, load],
  );
  if (failure) throw failure;
  return [answer, load];
}
