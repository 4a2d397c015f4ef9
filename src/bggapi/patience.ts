import { asksForPatience, BggFailure } from '#/bggapi/bgg_failure';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';

export type Pause = (milliseconds: number) => Promise<void>;

const TRIES = 5;
const PAUSE_WHEN_BUSY = 5000;

/** More ids in one request are refused. */
const IDS_AT_ONCE = 20;
const REQUESTS_AT_ONCE = 3;
const TOO_MANY_FAILURES = 6;

/**
 * Repeats a failed request after a pause; without a usual pause only when BGG asked for fewer
 * requests.
 */
export async function persist<T>(
  pause: Pause,
  usualPause: number | null,
  attempt: () => Promise<EitherRef<T>>,
  isFinal = isRefusedInWords,
): Promise<EitherRef<T>> {
  for (let tries = 1; ; tries++) {
    const result = await attempt();
    if (!EitherRef.hasErrors(result) || tries === TRIES) return result;
    const next = asksForPatience(result.errors)
      ? tries * PAUSE_WHEN_BUSY
      : isFinal(result.errors)
        ? null
        : usualPause;
    if (next === null) return result;
    await pause(next);
  }
}

/** What is refused in words, such as an unknown user name, will be refused again. */
const passing: readonly string[] = ['', BggFailure.NETWORK, BggFailure.UNREADABLE];
const isRefusedInWords = (errors: readonly ErrorRef[]) =>
  errors.some(({ message }) => !passing.includes(message));

/** For who looks at the screen meanwhile: they rather hear at once what is the matter. */
export const isNotBeingPrepared = (errors: readonly ErrorRef[]) =>
  errors.every(({ message }) => message !== '');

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
 * Loads many things by their ids. What a failed request asked for is left out; the result is an
 * error only if there is nothing at all.
 */
export async function loadInChunks<T>(
  ids: readonly number[],
  load: (ids: readonly number[]) => Promise<EitherRef<readonly T[]>>,
): Promise<EitherRef<readonly T[]>> {
  const chunks = Array.from({ length: Math.ceil(ids.length / IDS_AT_ONCE) }, (_, index) =>
    ids.slice(index * IDS_AT_ONCE, (index + 1) * IDS_AT_ONCE),
  );
  const answers: (readonly T[])[] = [];
  let errors: readonly ErrorRef[] = [];
  let failuresInARow = 0;
  await fewAtOnce(chunks, async (chunk, index) => {
    const result = await load(chunk);
    if (EitherRef.hasErrors(result)) errors = result.errors;
    else answers[index] = result.item;
    failuresInARow = EitherRef.hasErrors(result) ? failuresInARow + 1 : 0;
    // BGG did not relent within a minute, and every further request would prolong that; or it is
    // out of reach.
    return !asksForPatience(errors) && failuresInARow < TOO_MANY_FAILURES;
  });
  const nothing = answers.length === 0 && errors.length > 0;
  return nothing ? EitherRef.of(null, errors) : EitherRef.item(answers.flat());
}
