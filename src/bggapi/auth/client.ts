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
import { BGGPlayResponse } from '#/models/responses/bgg_play_response';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { HttpError, type HttpResponse } from '#/platform/http_client';

/**
 * Whether the answer is a web page: one of a hotspot between us and BGG, or of BGG when it is out of order.
 */
export const isPage = (body: string): boolean => /<(!doctype|html|head|body)\b/i.test(body);

/** A piece of a page, by which the site shows what it has saved. Its message boxes tell the contrary. */
const isPiece = (body: string): boolean =>
  /^\s*</.test(body) && !isPage(body) && !/\bclass=["'][^"']*\bmessagebox\b/.test(body);

function readObject(body: string): Readonly<Record<string, unknown>> | null {
  try {
    const answer: unknown = JSON.parse(body);
    return typeof answer === 'object' ? { ...answer } : null;
  } catch {
    return null;
  }
}

/**
 * Reads the answer to a form. BGG sends refusals with status 200, too, as {"error": "..."}. An answer that
 * cannot be read, such as an empty one, does not mean that BGG accepted the form.
 */
function readAnswer(body: string): unknown {
  const answer = readObject(body);
  if (answer?.error) throw new BggError({ kind: 'REFUSED', message: String(answer.error) });
  if (!answer && !isPiece(body)) throw new BggError({ kind: 'LOST' });
  return answer;
}

/** A request that was turned away before BGG worked on it is certain to have changed nothing. */
const mayHaveArrived = (error: unknown): boolean =>
  error instanceof HttpStatusError
    ? error.status >= 500
    : error instanceof HttpError && !['refused', 'offline'].includes(error.reason);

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

  /** The answer holds the id that the play has on BGG. */
  async updatePlay(
    play: PlayState,
    texts: PlayTexts = PlayTexts.of(play),
  ): Promise<BGGPlayResponse> {
    const answer = await this.#play(playForm(play, texts));
    try {
      return BGGPlayResponse.fromMap(answer);
    } catch (cause) {
      throw new BggError({ kind: 'LOST' }, cause);
    }
  }

  deletePlay = (bggPlayId: number) => this.#play(deletePlayForm(bggPlayId));

  addGame = (bggId: number) => this.#collection(addGameForm(bggId));
  updateComment = (game: GameState) => this.#collection(commentForm(game));
  updateRating = (game: GameState, rating: number) => this.#collection(ratingForm(game, rating));
  updateGame = (game: GameState) => this.#collection(statusForm(game));
  deleteGame = (bggId: number, collId: number) => this.#collection(deleteGameForm(bggId, collId));

  #play = (form: Form) => this.#post('geekplay.php', form);
  #collection = (form: Form) => this.#post('geekcollection.php', form);

  async #post(path: string, form: Form): Promise<unknown> {
    const { body } = await this.#http.callFormData([path], form).catch(error => {
      throw mayHaveArrived(error) ? new BggError({ kind: 'LOST' }, error) : error;
    });
    return readAnswer(body);
  }
}
