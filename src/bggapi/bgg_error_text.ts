import type { TextKey } from '#/localizations/boardgame_localizations';
import type { ErrorRef } from '#/models/responses/either_ref';

const texts: Readonly<Record<ErrorRef['kind'], TextKey | null>> = {
  REFUSED: null,
  NOT_THERE: 'not_on_bgg',
  NO_LOGIN: 'bgg_no_login',
  NO_TOKEN: 'bgg_no_token',
  TOO_MANY_REQUESTS: 'bgg_too_many_requests',
  PREPARING: 'bgg_busy',
  CHANGED: 'bgg_plays_changed',
  NO_ANSWER: 'bgg_no_answer',
  UNREADABLE: 'bgg_unreadable',
  LOST: 'bgg_no_answer',
};

/** The message for the user. Refusals have a text of their own, which the caller chooses. */
export const bggErrorText = ({ kind }: ErrorRef, refusal: TextKey): TextKey =>
  texts[kind] ?? refusal;
