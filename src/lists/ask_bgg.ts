import { bggErrorText } from '#/bggapi/bgg_error_text';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';
import type { Services } from '#/modules/services';
import type { PayloadAction } from '#/store/action';
import type { AppStore } from '#/store/page_store';

/** The message for a failed request to BGG; null after a success. */
export type Problem = TextKey | null;

/** `refusal` is the message if BGG refuses with a reason of its own. */
export const problemOf = (error: ErrorRef, refusal: TextKey = 'bgg_unreadable'): TextKey =>
  bggErrorText(error, refusal);

type Needs = Pick<Services, 'store'>;

/** Asks BGG something and dispatches what `action` makes of the answer, unless that is null. */
export async function askBgg<T>(
  { store }: Needs,
  ask: () => Promise<EitherRef<T>>,
  action: (answer: T) => PayloadAction<unknown> | null,
  refusal?: TextKey,
): Promise<Problem> {
  const answer = await ask();
  if (EitherRef.hasErrors(answer)) return problemOf(answer.error, refusal);
  const wanted = action(answer.item);
  if (wanted) store.dispatch(wanted);
  return null;
}

const running = new WeakMap<AppStore, Map<string, Promise<Problem>>>();

/** Views that ask the same question at the same time share one answer. */
export function askOnce(
  { store }: Needs,
  question: string,
  ask: () => Promise<Problem>,
): Promise<Problem> {
  const ofStore = running.get(store) ?? new Map<string, Promise<Problem>>();
  running.set(store, ofStore);
  const started = ofStore.get(question);
  if (started) return started;
  const asked = ask().finally(() => ofStore.delete(question));
  ofStore.set(question, asked);
  return asked;
}
