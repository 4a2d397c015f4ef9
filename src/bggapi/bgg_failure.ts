import { HttpStatusError, TOO_MANY_REQUESTS } from '#/bggapi/bgg_http';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';
import { HttpError } from '#/platform/http_client';
import { ExpectedError, LogsModule } from '#/platform/logs_module';

/** Brings an `ErrorRef` out of the depth of a request, for `guard` to return it. */
export class BggError extends ExpectedError {
  override readonly name = 'BggError';
  readonly reason: ErrorRef;

  constructor(reason: ErrorRef, cause?: unknown) {
    super('message' in reason ? reason.message : reason.kind, { cause });
    this.reason = reason;
  }
}

/**
 * An error that was raised becomes one that is returned. `asUser`: the request was made in the user's name. Only then
 * can BGG have turned it away because of their password.
 */
export async function guard<T>(
  call: () => Promise<EitherRef<T>>,
  { asUser = false } = {},
): Promise<EitherRef<T>> {
  try {
    return await call();
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    return EitherRef.error(reasonOf(error, asUser));
  }
}

const UNAUTHORIZED = 401;

function reasonOf(error: unknown, asUser: boolean): ErrorRef {
  if (error instanceof BggError) return error.reason;
  if (error instanceof HttpStatusError) {
    if (error.status === TOO_MANY_REQUESTS) return { kind: 'TOO_MANY_REQUESTS' };
    return { kind: asUser && error.status === UNAUTHORIZED ? 'NO_LOGIN' : 'NO_ANSWER' };
  }
  if (error instanceof HttpError) {
    return { kind: error.reason === 'token' ? 'NO_TOKEN' : 'NO_ANSWER' };
  }
  return { kind: 'UNREADABLE' };
}
