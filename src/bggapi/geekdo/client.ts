/*
 * Each public method turns its arguments into path segments and a query or body, sends them
 * through the one shared `BGGHttp`, and passes the response to `read`, which gives an `EitherRef`
 * made by the model's own `fromMap`. Companies, persons and mechanics share one endpoint and are
 * unwrapped by `readItem` first. Methods that take a session token send it as a `GeekAuth` value
 * and use paths that begin with `api`. Nothing is kept between calls, so they can be made in any
 * order.
 */
import type { BGGHttp } from '#/bggapi/bgg_http';
import {
  BoardGameAddFanResponse,
  BoardGameFans,
  BoardGameRemoveFanResponse,
} from '#/models/bgg_board_game/board_game_fans';
import { BoardGameFilePages, BoardGameFiles } from '#/models/bgg_board_game/board_game_files';
import {
  BoardGameCompany,
  BoardGameMechanic,
  BoardGamePerson,
} from '#/models/bgg_board_game/board_game_links';
import {
  BoardGameInfoVideo,
  BoardGamePhotos,
  BoardGameVideos,
} from '#/models/bgg_board_game/board_game_media';
import { RelatedGamesLists } from '#/models/bgg_board_game/related_games';
import { BoardGameProfile } from '#/models/responses/board_game_profile';
import { EitherRef } from '#/models/responses/either_ref';
import type { HttpResponse } from '#/platform/http_client';

/**
 * Images, videos and files share this query and ask for page 1 with up to 50 entries; nothing here
 * goes on to a second page. Ids are sent as text: 13 becomes `objectid: '13'`.
 */
const firstPage = (bggId: number) => ({
  nosession: '1',
  objectid: String(bggId),
  objecttype: 'thing',
  pageid: '1',
  showcount: '50',
  size: 'thumb',
  sort: 'hot',
});

/**
 * The JSON API, on its own host for what everybody may read and on the BGG site for what a session
 * token opens. Raises an error when a request fails or its answer cannot be read.
 */
export class GeekDoClientApi {
  readonly #http: BGGHttp;

  constructor(http: BGGHttp) {
    this.#http = http;
  }

  /**
   * The arrow functions held in fields read `#http` only when called, by which time the
   * constructor has set it. They keep `this` even when handed on as bare functions.
   */
  getCompany = async (id: number) =>
    read(await this.#item(id, 'company'), readItem(BoardGameCompany));

  getPerson = async (id: number) => read(await this.#item(id, 'person'), readItem(BoardGamePerson));

  getMechanic = async (id: number) =>
    read(await this.#item(id, 'boardgamemechanic'), readItem(BoardGameMechanic));

  async getRelatedGamesTo(bggId: number): Promise<EitherRef<RelatedGamesLists>> {
    const query = { ajax: '1', objectid: String(bggId), objecttype: 'thing', pageid: '1' };
    // `read` calls `fromMap` without its class, so a `fromMap` passed like this must not depend on
    // `this`.
    return read(await this.#http.call(['geekitem', 'recs'], query), RelatedGamesLists.fromMap);
  }

  async getImages(bggId: number): Promise<EitherRef<BoardGamePhotos>> {
    const query = { gallery: 'game', ...firstPage(bggId) };
    return read(await this.#http.call(['images'], query), BoardGamePhotos.fromMap);
  }

  async getVideos(bggId: number, languageid: string | null): Promise<EitherRef<BoardGameVideos>> {
    // Without a chosen language the null goes into the query as it is; this method does not drop
    // the key.
    const query = { ...firstPage(bggId), languageid };
    return read(await this.#http.call(['videos'], query), BoardGameVideos.fromMap);
  }

  async getInfoVideo(videoId: string): Promise<EitherRef<BoardGameInfoVideo>> {
    return read(await this.#http.call(['videos', videoId]), BoardGameInfoVideo.fromMap);
  }

  async getFiles(bggId: number, languageid: string | null): Promise<EitherRef<BoardGameFiles>> {
    const query = { ...firstPage(bggId), languageid };
    return read(await this.#http.call(['files'], query), BoardGameFiles.fromMap);
  }

  async getFilePages(filePageId: string): Promise<EitherRef<BoardGameFilePages>> {
    const path = ['filepages', filePageId, 'files'];
    return read(await this.#http.call(path), BoardGameFilePages.fromMap);
  }

  async getProfile(token: string): Promise<EitherRef<BoardGameProfile>> {
    const path = ['api', 'users', 'current'];
    // The empty query holds the second place, because the authorization is the third argument.
    return read(await this.#http.call(path, {}, geekAuth(token)), BoardGameProfile.fromMap);
  }

  async getFans(token: string, bggId: number, userId: number): Promise<EitherRef<BoardGameFans>> {
    const query = {
      objecttype: 'thing',
      objectid: String(bggId),
      nosession: '1',
      userid: String(userId),
    };
    return read(
      await this.#http.call(['api', 'fans'], query, geekAuth(token)),
      BoardGameFans.fromMap,
    );
  }

  async setFan(token: string, bggId: number): Promise<EitherRef<BoardGameAddFanResponse>> {
    const body = { objecttype: 'thing', objectid: String(bggId) };
    const response = await this.#http.callPost(['api', 'fans'], body, geekAuth(token));
    return read(response, BoardGameAddFanResponse.fromMap);
  }

  async deleteFan(token: string, fanId: string): Promise<EitherRef<BoardGameRemoveFanResponse>> {
    // The path names the fan entry itself, so neither the game's id nor the user's is sent.
    const response = await this.#http.callDelete(['api', 'fans', fanId], {}, geekAuth(token));
    return read(response, BoardGameRemoveFanResponse.fromMap);
  }

  /**
   * Gives the raw response, since only the caller knows which model fits the `objecttype` it asked
   * for.
   */
  #item(id: number, objecttype: string): Promise<HttpResponse> {
    return this.#http.call(['geekitems'], { nosession: '1', objectid: String(id), objecttype });
  }
}

const geekAuth = (token: string) => `GeekAuth ${token}`;

/**
 * The status is checked before parsing, so an error page with status 404 never reaches
 * `JSON.parse` and comes back as `UNREADABLE`. With status 200, a body that is not JSON throws,
 * which rejects the calling method's promise.
 */
const read = <T>(response: HttpResponse, fromMap: (answer: unknown) => T): EitherRef<T> =>
  response.status === 200
    ? EitherRef.item(fromMap(JSON.parse(response.body)))
    : EitherRef.error({ kind: 'UNREADABLE' });

/** The pages of companies, persons and mechanics come wrapped as {"item": ...}. */
const readItem =
  <T>(record: Readonly<{ fromMap: (item: unknown) => T }>) =>
  (answer: unknown): T =>
    record.fromMap((answer as { item?: unknown } | null)?.item);
