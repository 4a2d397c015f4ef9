/** Why a call to BGG did not give or do what was asked for: one kind for each case that callers tell apart. */
export type ErrorRef =
  | Readonly<{
      /** BGG understood the request, and says in its own words why it does not carry it out. */
      kind: 'REFUSED';
      message: string;
    }>
  | Readonly<{
      kind: /** BGG has no such game, play or entry, or has it no more. */
        | 'NOT_THERE'
        /** No account is connected, or BGG rejects its name and password. */
        | 'NO_LOGIN'
        /** Our server lacks the token that BGG's XML API asks for. */
        | 'NO_TOKEN'
        | 'TOO_MANY_REQUESTS'
        /** BGG still puts the user's collection together. */
        | 'PREPARING'
        /** The user's log changed while its pages were read. */
        | 'CHANGED'
        /** BGG was out of reach or out of order. If it was to change something, it did not. */
        | 'NO_ANSWER'
        /** There was an answer, but not one that this version can read. */
        | 'UNREADABLE'
        /** BGG was asked to change something and may have done so, but its answer never came. */
        | 'LOST';
    }>;

type Success<T> = Readonly<{ item: T; error: null }>;
type Failure = Readonly<{ item: null; error: ErrorRef }>;

/** The result of a request to BGG. */
export type EitherRef<T> = Success<T> | Failure;

export const EitherRef = {
  item: <T>(item: T): Success<T> => ({ item, error: null }),
  error: (error: ErrorRef): Failure => ({ item: null, error }),
  /** After a "no", `item` is there for the type checker as well. */
  hasErrors: <T>(result: EitherRef<T>): result is Failure => result.error !== null,
};
