import { type OnPage, readAllPlays } from '#/bggapi/all_plays';
import type { BggAuth } from '#/bggapi/auth/client';
import { BggSession } from '#/bggapi/auth/session';
import { type BggCache, preferCached, readEntry, saveInCache } from '#/bggapi/bgg_cache';
import { guard } from '#/bggapi/bgg_failure';
import {
  type BaseUri,
  BGGHttp,
  defaultBaseUri,
  geekdoApiBaseUri,
  xmlApi2BaseUri,
} from '#/bggapi/bgg_http';
import type { BggClientApi2 } from '#/bggapi/bgg2/client';
import { GeekDoClientApi } from '#/bggapi/geekdo/client';
import { groupByMechanic } from '#/bggapi/mechanics';
import {
  loadInChunks,
  type Patience,
  type Pause,
  type Pauses,
  persist,
  waitUntilPrepared,
} from '#/bggapi/patience';
import { readRanking } from '#/bggapi/ranking_page';
import { getURL } from '#/extensions/bgg_ranking_games';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import {
  type BoardGameAddFanResponse,
  BoardGameFans,
  type BoardGameRemoveFanResponse,
} from '#/models/bgg_board_game/board_game_fans';
import type { BoardGamesForMechanic } from '#/models/bgg_board_game/board_games_for_mechanic';
import type { PlaysRef } from '#/models/bgg_board_game/play_ref';
import type { RankedGame } from '#/models/bgg_board_game/ranked_game';
import { type EntryPart, entryParts } from '#/models/edit_collection';
import type { BGGRankingGames } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import type { PlayState } from '#/models/play_state';
import type { PlayTexts } from '#/models/play_texts';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { BGGPlayResponse } from '#/models/responses/bgg_play_response';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import type { Counted } from '#/models/responses/counted';
import { EitherRef } from '#/models/responses/either_ref';
import type { HttpClient } from '#/platform/http_client';

const USUAL_PAUSES: Pauses = { NO_ANSWER: 3000, UNREADABLE: 3000 };
/** BGG prepares a collection when it is first asked for, which takes a while. */
const COLLECTION_PAUSES: Pauses = { ...USUAL_PAUSES, PREPARING: 5000 };
/** For requests that the user watches: the reason for a failure is better than a long wait. */
const BROWSING_PAUSES: Pauses = { PREPARING: 5000 };

const notOnBgg = EitherRef.error({ kind: 'NOT_THERE' });

/**
 * The answer also says whether the signed-in user is a fan, so an answer that was kept for another user is of
 * no use.
 */
const readFansOf = (bggUserId: number) => (data: unknown) => {
  if ((data as { userid?: unknown } | null)?.userid !== bggUserId) throw new Error('Another user');
  return BoardGameFans.fromMap(data);
};

/**
 * If BGG refuses to show the user's lists, its reason does not explain why a change failed that needs them.
 */
const withoutWords = <T>(answer: EitherRef<T>): EitherRef<T> =>
  answer.error?.kind === 'REFUSED' ? EitherRef.error({ kind: 'NO_ANSWER' }) : answer;

const itemsOf = <Item>(answer: EitherRef<Counted<Item>>): EitherRef<readonly Item[]> =>
  EitherRef.hasErrors(answer) ? answer : EitherRef.item(answer.item.items);

type BggServiceNeeds = Readonly<{
  createHttpClient: () => HttpClient;
  cache: BggCache;
  games: Readonly<{
    getGamesByBGGIds: (bggIds: readonly number[]) => Promise<readonly Stored<GameRepository>[]>;
  }>;
  /** Tests do not wait between two tries. */
  pause?: Pause;
}>;

/** Signed in, and about to send: from now on BGG may have it. */
type WillSend = Readonly<{ willSend?: () => Promise<unknown> }>;

/**
 * All requests to BoardGameGeek. No operation raises an error because of BGG or the network: it logs the
 * error and returns it. Requests in a user's name share one session.
 */
export class BGGService {
  readonly #needs: BggServiceNeeds;
  /** Between two tries. */
  readonly pause: Pause;
  readonly #session = new BggSession(() => this.#http(defaultBaseUri));

  constructor(needs: BggServiceNeeds) {
    this.#needs = needs;
    this.pause =
      needs.pause ?? (milliseconds => new Promise(resolve => setTimeout(resolve, milliseconds)));
  }

  // Games.

  /**
   * Gives the games that BGG described, in the given order. `onGames` gets parts of a long list as they
   * arrive. With `isWhole`, one failed request is an error: callers that conclude from a missing game that
   * BGG does not know it need that.
   */
  async getBoardGames(
    ids: readonly number[],
    { onGames = async (_: readonly BoardGame[]) => {}, isWhole = false } = {},
  ): Promise<EitherRef<readonly BoardGame[]>> {
    const wanted = [...new Set(ids)];
    const load = async (chunk: readonly number[]) => {
      const answer = await persist(this.pause, {}, () =>
        this.#xml(async client => EitherRef.item(await client.getBoardGames(chunk))),
      );
      if (!EitherRef.hasErrors(answer)) await onGames(answer.item);
      return answer;
    };
    const result = await loadInChunks(wanted, load, isWhole);
    if (EitherRef.hasErrors(result)) return result;
    const place = new Map(wanted.map((id, index) => [id, index]));
    const placeOf = ({ id }: BoardGame) => place.get(id) ?? wanted.length;
    return EitherRef.item(result.item.toSorted((a, b) => placeOf(a) - placeOf(b)));
  }

  async getBoardGame(id: number): Promise<EitherRef<BoardGame>> {
    const { cache } = this.#needs;
    const row = await cache.getBoardGameCacheByCacheId(id);
    return preferCached(row, BoardGame.fromMap, async () => {
      const result = await this.#xml(async client => EitherRef.item(await client.getBoardGame(id)));
      if (!EitherRef.hasErrors(result)) await saveInCache(cache, 'BOARDGAME', id, result.item);
      return result;
    });
  }

  /** For lists where an old answer does as well: only what was never kept is asked for. */
  async getBoardGamesUsingCacheIfPossible(ids: readonly number[]): Promise<readonly BoardGame[]> {
    const { kept, missing } = await this.#getKept(ids);
    const loaded = await this.getBoardGames(missing);
    return EitherRef.hasErrors(loaded) ? kept : [...kept, ...loaded.item];
  }

  /** The same, but it tells games that BGG does not know from games that could not be loaded. */
  async getKeptOrLoad(ids: readonly number[]) {
    const { kept, missing } = await this.#getKept(ids);
    return { kept, loaded: await this.getBoardGames(missing, { isWhole: true }) };
  }

  async #getKept(ids: readonly number[]) {
    const rows = await this.#needs.cache.getBoardGameCacheByCacheIds(ids);
    const kept = rows.flatMap(row => readEntry(row, BoardGame.fromMap) ?? []);
    const known = new Set(kept.map(({ id }) => id));
    return { kept, missing: ids.filter(id => !known.has(id)) };
  }

  getBoardGameNames = (id: number) =>
    this.#xml(async client => EitherRef.item(await client.getBoardGameNames(id)));

  searchBoardGames = (text: string, { exact = false } = {}) =>
    this.#xml(async client => EitherRef.item(await client.searchGames(text, exact)));

  getHotness = () => this.#xml(client => client.getHot());

  /** The first page of a ranking, best game first. */
  async getRanking(category: BGGRankingGames): Promise<EitherRef<readonly RankedGame[]>> {
    const places = await guard(async () => {
      const path = getURL(category).split('/').slice(1);
      const page = await this.#http(defaultBaseUri).call(path);
      return EitherRef.item(readRanking(page.body));
    });
    if (EitherRef.hasErrors(places)) return places;
    const ids = places.item.map(({ id }) => id);
    const games = await this.getBoardGames(ids, { isWhole: true });
    if (EitherRef.hasErrors(games)) return games;
    const rankOf = new Map(places.item.map(({ id, rank }) => [id, rank]));
    return EitherRef.item(games.item.map(game => ({ rank: rankOf.get(game.id) ?? 0, game })));
  }

  /** The mechanics of these games, each with the user's games that have it: all of them or none. */
  async getMecanics(
    bggIds: readonly number[],
  ): Promise<EitherRef<readonly BoardGamesForMechanic[]>> {
    const { kept, loaded } = await this.getKeptOrLoad(bggIds);
    if (EitherRef.hasErrors(loaded)) return loaded;
    const rows = await this.#needs.games.getGamesByBGGIds(bggIds);
    return EitherRef.item(
      groupByMechanic([...kept, ...loaded.item], rows.map(GameState.fromRepository)),
    );
  }

  // Forums.

  getForumList = (gameId: number) => this.#xml(client => client.getForumList(gameId));
  getThreadList = (forumId: number) => this.#xml(client => client.getThreadList(forumId));
  getArticleList = (threadId: number) => this.#xml(client => client.getArticleList(threadId));

  // Public lists of a user.

  userPlays = (username: string, { page = 1 } = {}): Promise<EitherRef<PlaysRef>> =>
    persist(this.pause, USUAL_PAUSES, () => this.#xml(client => client.userPlays(username, page)));

  /** A page of the plays of one game, the newest first. */
  userPlaysOfGame = async (
    username: string,
    gameId: number | null,
    page: number,
  ): Promise<EitherRef<PlaysRef>> =>
    withoutWords(
      await persist(this.pause, {}, () =>
        this.#xml(client => client.userPlays(username, page, gameId)),
      ),
    );

  userAllPagesPlays = (username: string, onPage?: OnPage) =>
    readAllPlays(page => this.userPlays(username, { page }), onPage);

  countedCollection = (
    username: string,
    pauses = COLLECTION_PAUSES,
  ): Promise<EitherRef<Counted<ItemRef>>> =>
    persist(this.pause, pauses, () => this.#xml(client => client.userCollection(username)));

  userCollection = async (
    username: string,
    pauses = COLLECTION_PAUSES,
  ): Promise<EitherRef<readonly ItemRef[]>> =>
    itemsOf(await this.countedCollection(username, pauses));

  /** The same for a job: a large collection can take BGG many minutes. */
  awaitCollection = (username: string, patience: Patience): Promise<EitherRef<Counted<ItemRef>>> =>
    waitUntilPrepared(this.pause, () => this.countedCollection(username, USUAL_PAUSES), patience);

  /** The entries of one game, as BGG has them by now. */
  userEntries = async (
    username: string,
    gameId: number | null,
  ): Promise<EitherRef<readonly ItemRef[]>> =>
    withoutWords(
      itemsOf(
        await persist(this.pause, COLLECTION_PAUSES, () =>
          this.#xml(client => client.userCollection(username, gameId)),
        ),
      ),
    );

  /** Of somebody whose shelf the user looks at. */
  browseCollection = (username: string) => this.userCollection(username, BROWSING_PAUSES);
  /** The latest plays of somebody whose log the user looks at. */
  browsePlays = (username: string) => this.#xml(client => client.userPlays(username, 1));

  // Pages of the JSON API.

  getBoardGameCompany = (id: number) => this.#json(client => client.getCompany(id));
  getBoardGamePerson = (id: number) => this.#json(client => client.getPerson(id));
  getBoardGameMechanic = (id: number) => this.#json(client => client.getMechanic(id));
  getFansAlsoLike = (bggId: number) => this.#json(client => client.getRelatedGamesTo(bggId));
  getBoardGamePhotos = (bggId: number) => this.#json(client => client.getImages(bggId));
  getBoardGameVideos = (bggId: number, languageid: string | null = null) =>
    this.#json(client => client.getVideos(bggId, languageid));
  getBoardGameVideoInfo = (videoId: string) => this.#json(client => client.getInfoVideo(videoId));
  getBoardGameFiles = (bggId: number, { languageid = null as string | null } = {}) =>
    this.#json(client => client.getFiles(bggId, languageid));
  getBoardGameFilePages = (filePageId: string) =>
    this.#json(client => client.getFilePages(filePageId));

  // In the user's name.

  /** Without an error BGG has signed the user in, who may have another password by now. */
  login = (user: BGGUserData): Promise<EitherRef<unknown>> => this.#session.signIn(user);

  /** The same without asking BGG again while there is a session. */
  stayLoggedIn = (user: BGGUserData): Promise<EitherRef<unknown>> =>
    this.#session.keepSignedIn(user);

  /** Whether that failed for the name or the password: until the next `login` nothing is tried with them. */
  hasRefused = async (user: BGGUserData): Promise<boolean> => this.#session.hasRefused(user);

  getProfile = (user: BGGUserData | null) =>
    this.#withToken(user, (client, token) => client.getProfile(token));

  /** The answer holds the id to keep with the play: a later save then replaces it on BGG. */
  async updatePlay(
    user: BGGUserData | null,
    play: PlayState,
    {
      texts,
      willSend = async () => {},
    }: {
      /** Sent instead of the play's own texts, for BGG may have more of it than this device. */
      texts?: PlayTexts;
    } & WillSend = {},
  ): Promise<EitherRef<BGGPlayResponse>> {
    if (!play.game.bggId) return notOnBgg;
    return this.#withLogin(user, async site => {
      await willSend();
      return EitherRef.item(await site.updatePlay(play, texts));
    });
  }

  deletePlay = (user: BGGUserData | null, bggPlayId: number) =>
    this.#withLogin(user, async site => EitherRef.item(await site.deletePlay(bggPlayId)));

  /** The new entry has no status yet, and its id is known only from the next `userCollection`. */
  addGame = (
    user: BGGUserData | null,
    bggId: number,
    { willSend = async () => {} }: WillSend = {},
  ) =>
    this.#withLogin(user, async site => {
      await willSend();
      return EitherRef.item(await site.addGame(bggId));
    });

  /** Sends what the user says of a game that the user's BGG collection holds, or parts of it. */
  async updateGame(
    user: BGGUserData | null,
    game: GameState,
    parts: readonly EntryPart[] = entryParts,
  ): Promise<EitherRef<true>> {
    if (!game.bggId || !game.bggCollId) return notOnBgg;
    return this.#withLogin(user, async site => {
      if (parts.includes('comment')) await site.updateComment(game);
      if (parts.includes('rating') && game.myRating !== null) {
        await site.updateRating(game, game.myRating);
      }
      if (parts.includes('status')) await site.updateGame(game);
      return EitherRef.item(true);
    });
  }

  deleteGame = (user: BGGUserData | null, bggId: number, collId: number) =>
    this.#withLogin(user, async site => EitherRef.item(await site.deleteGame(bggId, collId)));

  async getFan(
    user: BGGUserData | null,
    bggId: number,
    bggUserId: number,
  ): Promise<EitherRef<BoardGameFans>> {
    const { cache } = this.#needs;
    const row = await cache.getFanCacheByCacheId(bggId);
    return preferCached(row, readFansOf(bggUserId), async () => {
      const result = await this.#withToken(user, (client, token) =>
        client.getFans(token, bggId, bggUserId),
      );
      if (!EitherRef.hasErrors(result)) {
        await saveInCache(cache, 'FANS', bggId, { ...result.item, userid: bggUserId });
      }
      return result;
    });
  }

  async setFan(
    user: BGGUserData | null,
    bggId: number,
  ): Promise<EitherRef<BoardGameAddFanResponse>> {
    const result = await this.#withToken(user, (client, token) => client.setFan(token, bggId));
    if (!EitherRef.hasErrors(result)) await this.#forgetFans(bggId);
    return result;
  }

  async deleteFan(
    user: BGGUserData | null,
    fanId: string,
    bggId: number,
  ): Promise<EitherRef<BoardGameRemoveFanResponse>> {
    const result = await this.#withToken(user, (client, token) => client.deleteFan(token, fanId));
    if (!EitherRef.hasErrors(result)) await this.#forgetFans(bggId);
    return result;
  }

  /** The kept answer still has what was true before the user's tap. */
  #forgetFans = (bggId: number) => this.#needs.cache.deleteCacheByCacheIdAndType(bggId, 'FANS');

  #http = (base: BaseUri) => new BGGHttp(this.#needs.createHttpClient(), base);

  #xml = <T>(ask: (client: BggClientApi2) => Promise<EitherRef<T>>) =>
    guard(async () => {
      // With its parser it is large, and most visits ask BGG nothing.
      const { BggClientApi2 } = await import('#/bggapi/bgg2/client');
      return ask(new BggClientApi2(this.#http(xmlApi2BaseUri)));
    });

  #json = <T>(ask: (client: GeekDoClientApi) => Promise<EitherRef<T>>) =>
    guard(() => ask(new GeekDoClientApi(this.#http(geekdoApiBaseUri))));

  /** A whole log on its way to BGG makes more requests than it takes in a minute. */
  #withLogin = <T>(user: BGGUserData | null, action: (site: BggAuth) => Promise<EitherRef<T>>) =>
    this.#session.perform(user, ({ site }) =>
      persist(this.pause, {}, () => guard(() => action(site), { asUser: true })),
    );

  #withToken = <T>(
    user: BGGUserData | null,
    action: (client: GeekDoClientApi, token: string) => Promise<EitherRef<T>>,
  ) => this.#session.perform(user, ({ api, token }) => action(api, token));
}
