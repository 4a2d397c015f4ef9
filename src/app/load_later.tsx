import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import type { App } from '#/app/app';
import type { Reading } from '#/lists/reading';
import { Loading } from '#/ui/widgets/frames/loading';

/** The code of a page did not come: there is no connection, or the server has a newer version. */
export class NotLoadedError extends Error {}

/** Code that is loaded after the first screen. */
export type Later<T> = { loaded: T | null; readonly load: () => Promise<T> };

/** Loads the code before it is needed. */
export async function prepare<T>(later: Later<T>): Promise<void> {
  later.loaded ??= await later.load();
}

/**
 * Loads the code when a view needs it. If loading fails, as without a connection, the next view tries again.
 */
export function useLater<T>(later: Later<T>): Readonly<{ loaded: T | null; failure: unknown }> {
  const [failure, setFailure] = useState<unknown>(null);
  const [, setIsLoaded] = useState(later.loaded !== null);
  useEffect(() => {
    // The code may have arrived since the view was drawn.
    prepare(later).then(
      () => setIsLoaded(true),
      cause => setFailure(new NotLoadedError(String(cause), { cause })),
    );
  }, [later]);
  return { loaded: later.loaded, failure };
}

type Readings = readonly Reading<unknown, App>[];

/** `reads` names what a page should read of the log before it is drawn. */
type Screen<Props> = ComponentType<Props> & { reads?: Readings };

/** `prepare` loads it before it opens. */
type LoadedLater<Props> = ComponentType<Props> &
  Readonly<{ prepare: () => Promise<void>; reads: () => Readings }>;

/**
 * A page or dialog whose code is loaded when it first opens. (React's `lazy` would show it 300 ms later,
 * however fast it loads.) It takes no room until it is loaded, as it may turn out to be empty.
 */
export function loadLater<Props extends object>(
  load: () => Promise<Screen<Props>>,
  { meanwhile = <Loading /> }: { meanwhile?: ReactNode } = {},
): LoadedLater<Props> {
  const later: Later<Screen<Props>> = { loaded: null, load };
  function View(props: Props) {
    const { loaded: Loaded, failure } = useLater(later);
    if (failure) throw failure;
    return Loaded ? <Loaded {...props} /> : meanwhile;
  }
  return Object.assign(View, {
    prepare: () => prepare(later),
    reads: () => later.loaded?.reads ?? [],
  });
}
