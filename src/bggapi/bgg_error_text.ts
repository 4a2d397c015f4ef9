import { asksForPatience, BggFailure } from '#/bggapi/bgg_failure';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { ErrorRef } from '#/models/responses/either_ref';

/**
 * What the user is told of a request that BGG did not carry out; null if only the caller can know,
 * for BGG refuses it in words of its own.
 */
export function bggErrorText(errors: readonly ErrorRef[]): TextKey | null {
  const has = (...messages: string[]) => errors.some(({ message }) => messages.includes(message));
  if (has(BggFailure.NO_TOKEN)) return 'bgg_no_token';
  if (asksForPatience(errors)) return 'bgg_too_many_requests';
  if (has(BggFailure.CHANGED)) return 'bgg_plays_changed';
  // The answer without a message is that of a collection which BGG still prepares.
  if (has('')) return 'bgg_busy';
  if (has(BggFailure.NETWORK, BggFailure.NO_ANSWER)) return 'bgg_no_answer';
  if (has(BggFailure.UNREADABLE)) return 'bgg_unreadable';
  if (has(BggFailure.NO_LOGIN)) return 'bgg_no_login';
  if (!has('Login error')) return null;
  const isRefused = errors.some(({ code }) => code !== null && code < 500);
  return isRefused ? 'bgg_no_login' : 'bgg_no_answer';
}
