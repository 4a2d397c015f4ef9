import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';

export type Pause = (milliseconds: number) => Promise<void>;

const TRIES = 5;
const PAUSE_WHEN_BUSY = 5000;

/** More ids in one request are refused. */
const IDS_AT_ONCE = 20;
const REQUESTS_AT_ONCE = 3;
const TOO_MANY_FAILURES = 6;

/** After which failures to try again, and after how many milliseconds. */
export type Pauses = Readonly<Partial<Record<ErrorRef['kind'], number>>>;

/** Repeats a failed request after a pause, and one for which BGG was too busy in any case. */
export async function persist<T>(
  pause: Pause,
  pauses: Pauses,
  attempt: () => Promise<EitherRef<T>>,
): Promise<EitherRef<T>> {
  for (let tries = 1; ; tries++) {
    const result = await attempt();
    if (!EitherRef.hasErrors(result) || tries === TRIES) return result;
    const { kind } = result.error;
    const next = kind === 'TOO_MANY_REQUESTS' ? tries * PAUSE_WHEN_BUSY : pauses[kind];
    if (next === undefined) return result;
    await pause(next);
  }
}

/** For callers that can wait until BGG has prepared its answer. */
export type Patience = Readonly<{
  /** BGG still needs time. */
  onWait: () => void;
  /** Ends the waiting. */
  signal: AbortSignal;
}>;

const LONGEST_PAUSE = 30_000;
const LONGEST_WAIT = 60 * 60_000;

/** The last answer, if the user or our own patience ends it. */
export async function waitUntilPrepared<T>(
  pause: Pause,
  ask: () => Promise<EitherRef<T>>,
  { onWait, signal }: Patience,
): Promise<EitherRef<T>> {
  const end = new Promise(resolve => signal.addEventListener('abort', resolve, { once: true }));
  for (let tries = 1, waited = 0; ; tries++) {
    const result = await ask();
    if (result.error?.kind !== 'PREPARING' || waited >= LONGEST_WAIT) return result;
    onWait();
    const next = Math.min(tries * PAUSE_WHEN_BUSY, LONGEST_PAUSE);
    await Promise.race([pause(next), end]);
    if (signal.aborted) return result;
    waited += next;
  }
}

/** Works through a list with a few requests at a time. `work` tells whether to go on. */
export async function fewAtOnce<Item>(
  items: readonly Item[],
  work: (item: Item, index: number) => Promise<boolean>,
): Promise<void> {
  const queue = items.entries();
  let goesOn = true;
  const workThrough = async () => {
    for (const [index, item] of queue) {
      if (!goesOn) return;
      goesOn = (await work(item, index)) && goesOn;
    }
  };
  await Promise.all(Array.from({ length: REQUESTS_AT_ONCE }, workThrough));
}

/**
 * Loads many items by their ids. Items of failed requests are left out. It is an error only if nothing was
 * loaded, or if `isWhole` asks for everything.
 */
export async function loadInChunks<T>(
  ids: readonly number[],
  load: (ids: readonly number[]) => Promise<EitherRef<readonly T[]>>,
  isWhole: boolean,
): Promise<EitherRef<readonly T[]>> {
  const chunks = Array.from({ length: Math.ceil(ids.length / IDS_AT_ONCE) }, (_, index) =>
    ids.slice(index * IDS_AT_ONCE, (index + 1) * IDS_AT_ONCE),
  );
  const answers: (readonly T[])[] = [];
  let error: ErrorRef | null = null;
  let failuresInARow = 0;
  await fewAtOnce(chunks, async (chunk, index) => {
    const result = await load(chunk);
    error = result.error ?? error;
    if (result.item) answers[index] = result.item;
    failuresInARow = EitherRef.hasErrors(result) ? failuresInARow + 1 : 0;
    // BGG did not relent within a minute, and every further request would prolong that; or it is
    // out of reach.
    return error?.kind !== 'TOO_MANY_REQUESTS' && failuresInARow < TOO_MANY_FAILURES;
  });
  return error && (isWhole || answers.length === 0)
    ? EitherRef.error(error)
    : EitherRef.item(answers.flat());
}
