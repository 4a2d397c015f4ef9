import { HttpStatusError } from '#/bggapi/bgg_http';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';
import { HttpError } from '#/platform/http_client';
import { LogsModule } from '#/platform/logs_module';

/** The messages of `ErrorRef` that callers tell apart. Anything else is BGG's own wording. */
export const BggFailure = {
  /** BGG could not be reached or did not answer the question; `code` is its status, if it gave one. */
  NETWORK: 'network error',
  /** There was an answer, but not one that this version can read. */
  UNREADABLE: 'unreadable answer',
  /** Our server lacks the token that BGG's XML API asks for. */
  NO_TOKEN: 'no application token',
  /** BGG was asked to change something and may have done so, but its answer never came. */
  NO_ANSWER: 'no answer',
  /** Without credentials, or BGG refuses them. */
  NO_LOGIN: 'No login',
  /** The user's log changed while its pages were read. */
  CHANGED: 'changed meanwhile',
} as const;

const TOO_MANY_REQUESTS = 429;

export const asksForPatience = (errors: readonly ErrorRef[]) =>
  errors.some(({ code }) => code === TOO_MANY_REQUESTS);

/**
 * BGG understood the request and will never carry it out. Anything else may pass: no answer, too
 * many requests, and a session that has ended, which BGG also tells in words.
 */
export const isRefused = (errors: readonly ErrorRef[]): boolean =>
  errors.some(
    ({ message }) =>
      message !== '' &&
      !Object.values<string>(BggFailure).includes(message) &&
      !/\b(log|sign)(ged|ed)?[ -]?in\b/i.test(message),
  );

/** BGG does not sign the user in, who may have changed the password there. */
export const isSignInRefused = (errors: readonly ErrorRef[]): boolean =>
  !asksForPatience(errors) && errors.some(({ message }) => message === BggFailure.NO_LOGIN);

/** BGG understood the request and says why it does not carry it out. */
export class BggRefusal extends Error {
  override readonly name = 'BggRefusal';
}

/** A change was sent, and nobody knows what became of it. */
export class BggSilence extends Error {
  override readonly name = 'BggSilence';
}

/** An error that was raised becomes one that is returned. */
export async function guard<T>(call: () => Promise<EitherRef<T>>): Promise<EitherRef<T>> {
  try {
    return await call();
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    if (error instanceof HttpError && error.reason === 'token') {
      return EitherRef.error(BggFailure.NO_TOKEN);
    }
    if (error instanceof BggRefusal) return EitherRef.error(error.message);
    if (error instanceof BggSilence) return EitherRef.error(BggFailure.NO_ANSWER);
    if (error instanceof HttpStatusError) return EitherRef.error(BggFailure.NETWORK, error.status);
    return EitherRef.error(error instanceof HttpError ? BggFailure.NETWORK : BggFailure.UNREADABLE);
  }
}
