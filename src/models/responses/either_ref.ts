export type ErrorRef = Readonly<{
  /** A fixed English text or what the service answered; may be empty. */
  message: string;
  /** The HTTP status of the refusal, where it is known. */
  code: number | null;
}>;

type Success<T> = Readonly<{ item: T; errors: readonly [] }>;
type Failure<T> =
  | Readonly<{ item: null; errors: readonly [] }>
  | Readonly<{ item: T | null; errors: readonly [ErrorRef, ...ErrorRef[]] }>;

/** What a call to the outside gave: a success has an item and no errors. */
export type EitherRef<T> = Success<T> | Failure<T>;

export const EitherRef = {
  /** An item read from an answer together with the errors that the same answer named. */
  of: <T>(item: T | null, errors: readonly ErrorRef[]): EitherRef<T> =>
    ({ item, errors }) as EitherRef<T>,

  item: <T>(item: T): EitherRef<T> => ({ item, errors: [] }),

  error: (message: string, code: number | null = null): Failure<never> => ({
    item: null,
    errors: [{ message, code }],
  }),

  /** After a "no", `item` is there for the type checker as well. */
  hasErrors: <T>(result: EitherRef<T>): result is Failure<T> =>
    result.item === null || result.errors.length > 0,
};
