export type ErrorRef = Readonly<{
  /** A fixed English text or what the service answered; may be empty. */
  message: string;
  /** The HTTP status of the refusal, where it is known. */
  code: number | null;
}>;

type Success<T> = Readonly<{ item: T; errors: readonly [] }>;
type Failure = Readonly<{ item: null; errors: readonly ErrorRef[] }>;

/** What a call to the outside gave. */
export type EitherRef<T> = Success<T> | Failure;

export const EitherRef = {
  /** What an answer held. One that also names errors is incomplete, and so a failure. */
  of: <T>(item: T | null, errors: readonly ErrorRef[]): EitherRef<T> =>
    item === null || errors.length > 0 ? { item: null, errors } : { item, errors: [] },

  item: <T>(item: T): Success<T> => ({ item, errors: [] }),

  error: (message: string, code: number | null = null): Failure => ({
    item: null,
    errors: [{ message, code }],
  }),

  /** After a "no", `item` is there for the type checker as well. */
  hasErrors: <T>(result: EitherRef<T>): result is Failure => result.item === null,
};
