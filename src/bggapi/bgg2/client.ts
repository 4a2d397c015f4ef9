import { BggError } from '#/bggapi/bgg_failure';
import type { BGGHttp } from '#/bggapi/bgg_http';
import { readElement, readIntAttribute, readList, type XmlObjectSpec } from '#/bggapi/bgg2/spec';
import {
  BoardGameNamesRefSpec,
  BoardGameRefSpec,
  HotRefSpec,
} from '#/bggapi/bgg2/specs/board_game_ref_spec';
import { BoardGameObjectSpec } from '#/bggapi/bgg2/specs/board_game_spec';
import {
  ArticleListRefSpec,
  ForumListRefSpec,
  ThreadListRefSpec,
} from '#/bggapi/bgg2/specs/forum_ref_spec';
import { ItemRefSpec } from '#/bggapi/bgg2/specs/item_ref_spec';
import { PlaysRefSpec } from '#/bggapi/bgg2/specs/plays_ref_spec';
import { descendants, textOf, type XmlElement } from '#/bggapi/bgg2/xml';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type {
  BoardGameNamesRef,
  BoardGameRef,
  HotRef,
} from '#/models/bgg_board_game/board_game_ref';
import type {
  ArticleListRef,
  ForumListRef,
  ThreadListRef,
} from '#/models/bgg_board_game/forum_ref';
import type { PlaysRef } from '#/models/bgg_board_game/play_ref';
import type { ItemRef } from '#/models/item_ref';
import type { Counted } from '#/models/responses/counted';
import { EitherRef } from '#/models/responses/either_ref';

const type = 'boardgame,boardgameexpansion';

/** The XML API. Raises an error when a request fails or its answer cannot be read. */
export class BggClientApi2 {
  readonly #http: BGGHttp;

  constructor(http: BGGHttp) {
    this.#http = http;
  }

  /** Only the games that BGG knows, in its own order. It takes at most 20 ids. */
  async getBoardGames(ids: readonly number[]): Promise<readonly BoardGame[]> {
    const query = { type, id: ids.join(','), stats: '1' };
    return readList(
      await this.#http.callXmlDocument(['thing'], query),
      'item',
      BoardGameObjectSpec,
    );
  }

  async getBoardGame(id: number): Promise<BoardGame> {
    const query = { type, id: String(id), stats: '1' };
    return readFirstItem(await this.#http.callXmlDocument(['thing'], query), BoardGameObjectSpec);
  }

  async getBoardGameNames(id: number): Promise<BoardGameNamesRef> {
    const query = { type, id: String(id) };
    return readFirstItem(await this.#http.callXmlDocument(['thing'], query), BoardGameNamesRefSpec);
  }

  /** Of one game or of all. While BGG still prepares the collection, it answers with a message instead. */
  async userCollection(
    username: string,
    gameId: number | null = null,
  ): Promise<EitherRef<Counted<ItemRef>>> {
    const query = { username, ...(gameId && { id: String(gameId) }), stats: '1' };
    const answer = await this.#http.callXmlDocument(['collection'], query);
    const refusal = readRefusal(answer, 'error');
    if (refusal) return refusal;
    if (readElement(answer, 'message')) return EitherRef.error({ kind: 'PREPARING' });
    const items = readList(answer, 'item', ItemRefSpec);
    const total = readIntAttribute(readElement(answer, 'items'), 'totalitems');
    return EitherRef.item({ items, total: total ?? items.length });
  }

  async searchGames(text: string, exact: boolean): Promise<readonly BoardGameRef[]> {
    const query = { query: text, type, exact: exact ? '1' : '0' };
    return readList(await this.#http.callXmlDocument(['search'], query), 'item', BoardGameRefSpec);
  }

  async getHot(): Promise<EitherRef<readonly HotRef[]>> {
    const answer = await this.#http.callXmlDocument(['hot'], { type: 'boardgame' });
    const games = readList(answer, 'item', HotRefSpec);
    return games.length > 0 ? EitherRef.item(games) : EitherRef.error({ kind: 'UNREADABLE' });
  }

  /** Pages count from 1 and hold 100 plays: all of them, or those of one game. */
  async userPlays(
    username: string,
    page: number,
    gameId: number | null = null,
  ): Promise<EitherRef<PlaysRef>> {
    const query = {
      username,
      ...(gameId && { id: String(gameId), type: 'thing' }),
      page: String(page),
    };
    return readAnswer(await this.#http.callXmlDocument(['plays'], query), 'plays', PlaysRefSpec);
  }

  async getForumList(gameId: number): Promise<EitherRef<ForumListRef>> {
    const query = { type: 'thing', id: String(gameId) };
    const answer = await this.#http.callXmlDocument(['forumlist'], query);
    return readAnswer(answer, 'forums', ForumListRefSpec);
  }

  async getThreadList(forumId: number): Promise<EitherRef<ThreadListRef>> {
    const answer = await this.#http.callXmlDocument(['forum'], { id: String(forumId) });
    return readAnswer(answer, 'threads', ThreadListRefSpec);
  }

  async getArticleList(threadId: number): Promise<EitherRef<ArticleListRef>> {
    const answer = await this.#http.callXmlDocument(['thread'], { id: String(threadId) });
    return readAnswer(answer, 'thread', ArticleListRefSpec);
  }
}

/** BGG answers an id that it does not know with a document without items. */
function readFirstItem<T>(answer: XmlElement, spec: XmlObjectSpec<T>): T {
  const item = readElement(answer, 'item');
  if (!item) throw new BggError({ kind: 'NOT_THERE' });
  return spec.decode(item);
}

/** Some refusals are a message box of the site, a "div", in place of the record. */
function readAnswer<T>(answer: XmlElement, name: string, spec: XmlObjectSpec<T>): EitherRef<T> {
  const refusal = readRefusal(answer, 'div');
  if (refusal) return refusal;
  const found = readElement(answer, name);
  return found ? EitherRef.item(spec.decode(found)) : EitherRef.error({ kind: 'UNREADABLE' });
}

/** Reads BGG's message from the elements with this name, which only refusals have. */
function readRefusal(answer: XmlElement, name: string) {
  const found = descendants(answer, name);
  if (found.length === 0) return null;
  const message = found
    .map(element => textOf(element).trim())
    .join(' ')
    .trim();
  return EitherRef.error(message ? { kind: 'REFUSED', message } : { kind: 'UNREADABLE' });
}
