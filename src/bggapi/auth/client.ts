import {
  addGameForm,
  commentForm,
  deleteGameForm,
  ratingForm,
  statusForm,
} from '#/bggapi/auth/collection_forms';
import type { Form } from '#/bggapi/auth/form';
import { deletePlayForm, playForm } from '#/bggapi/auth/play_form';
import { BggError } from '#/bggapi/bgg_failure';
import { type BGGHttp, HttpStatusError } from '#/bggapi/bgg_http';
import type { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { PlayTexts } from '#/models/play_texts';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { HttpError, type HttpResponse } from '#/platform/http_client';

/** BGG answers a refused form with status 200 and {"error": "..."}. */
function readRefusal(body: string): string | null {
  try {
    const { error } = JSON.parse(body);
    return error ? String(error) : null;
  } catch {
    return null;
  }
}

/** A request that was turned away before BGG worked on it is certain to have changed nothing. */
const mayHaveArrived = (error: unknown): boolean =>
  error instanceof HttpStatusError
    ? error.status >= 500
    : error instanceof HttpError && error.reason !== 'refused';

/**
 * The BGG site as a signed-in user sees it. The cookies of the sign-in stay with the transport, so
 * one instance serves one user.
 */
export class BggAuth {
  readonly #http: BGGHttp;

  constructor(http: BGGHttp) {
    this.#http = http;
  }

  /** The answer tells by its status and cookies whether the user is signed in. */
  login({ username, password }: BGGUserData): Promise<HttpResponse> {
    return this.#http.postLogin({ credentials: { username, password } });
  }

  updatePlay = (play: PlayState, texts: PlayTexts = PlayTexts.of(play)) =>
    this.#play(playForm(play, texts));
  deletePlay = (bggPlayId: number) => this.#play(deletePlayForm(bggPlayId));

  addGame = (bggId: number) => this.#collection(addGameForm(bggId));
  updateComment = (game: GameState) => this.#collection(commentForm(game));
  updateRating = (game: GameState, rating: number) => this.#collection(ratingForm(game, rating));
  updateGame = (game: GameState) => this.#collection(statusForm(game));
  deleteGame = (bggId: number, collId: number) => this.#collection(deleteGameForm(bggId, collId));

  #play = (form: Form) => this.#post('geekplay.php', form);
  #collection = (form: Form) => this.#post('geekcollection.php', form);

  async #post(path: string, form: Form): Promise<HttpResponse> {
    const answer = await this.#http.callFormData([path], form).catch(error => {
      throw mayHaveArrived(error) ? new BggError({ kind: 'LOST' }, error) : error;
    });
    const refusal = readRefusal(answer.body);
    if (refusal) {
      const hasEnded = /\b(log|sign)(ged|ed)?[ -]?in\b/i.test(refusal);
      throw new BggError(hasEnded ? { kind: 'NO_ANSWER' } : { kind: 'REFUSED', message: refusal });
    }
    return answer;
  }
}
