import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { askBgg, askOnce, type Problem } from '#/lists/ask_bgg';
import { reading } from '#/lists/reading';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { FinalScoringCategoryState } from '#/models/final_scoring_state';
import { type BggGame, GameState } from '#/models/game_state';
import { ImageState } from '#/models/image_state';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import { PlaysModule } from '#/modules/plays_module';
import type { TableName } from '#/services/database/database_schema';
import { getPictureLook } from '#/services/repositories/item_ref_changes';
import type { PayloadAction } from '#/store/action';
import {
  LoadCurrentBoardGameGeekAction,
  LoadCurrentGameAllPlaysOfGameAction,
  LoadCurrentGameBorrowerAction,
  LoadCurrentGameCopiesAction,
  LoadCurrentGameExpansionsAction,
  LoadCurrentGameExtraDataAction,
  LoadCurrentGamePhotosAction,
  LoadCurrentGameRelatedAction,
  LoadCurrentGameRulesAction,
  LoadCurrentGameVideosAction,
  LoadCurrentPlayFinalScoringCategoriesAction,
  LoadFilesAction,
  LoadForumListAction,
  LoadImagesCurrentGameAction,
  UpdateCurrentGameAction,
  UpdateCurrentGameLocalAction,
} from '#/store/current_game';
import { RulesChatListAIState } from '#/store/rules';
import { findRow } from '#/ui/game_show/open_game';
import { showChanges, shownGame } from '#/ui/game_show/viewmodels/shown_game';

/** Asks what does not stand in the log, once. */
export async function loadGamePage(app: App): Promise<void> {
  const { store } = app;
  const game = shownGame(app);
  const chat = game && RulesChatListAIState.getChat(store.getState().rules, game);
  if (chat) store.dispatch(LoadCurrentGameRulesAction(chat));
  await Promise.all([loadBoardGameGeek(app), loadFans(app)]);
}

/** Other pages and BGG change the game, too. */
const readGame = reading(['BoardGame'], async (app: App, show) => {
  const game = shownGame(app);
  if (!game) return;
  const row = await findRow(app, game);
  // What BGG has answered meanwhile stays.
  const showGame = (changes: Partial<GameState>, isLocal: boolean) =>
    show(
      UpdateCurrentGameAction({ ...(shownGame(app) ?? game), ...changes }),
      UpdateCurrentGameLocalAction(isLocal),
    );
  if (row) {
    const { countPlays, lastPlay, numFans, fanId, ...stored } = GameState.fromRepository(row);
    showGame(stored, stored.visible);
  } else if (game.id !== null) {
    // It was deleted meanwhile. BGG still knows it, unless it was entered by hand: if the user adds or plays
    // it from here, it gets a new row.
    const isOnBgg = GameState.hasBggId(game);
    showGame(isOnBgg ? { id: null } : {}, false);
    if (!isOnBgg) closeGone(app, '/game', game.id);
  }
});

const readForStored = (
  tables: readonly TableName[],
  read: (app: App, gameId: number) => Promise<PayloadAction<unknown>>,
) =>
  reading(
    tables,
    async (app: App, show) => {
      const id = shownGame(app)?.id ?? null;
      if (id !== null) show(await read(app, id));
    },
    // A game of BGG gets its row only when it is added to the log.
    ({ currentGame }) => [currentGame.currentGame?.id],
  );

const readPlays = readForStored(
  ['Plays', 'PlayersPlays', 'Player', 'Location'],
  async (app, gameId) =>
    LoadCurrentGameAllPlaysOfGameAction(await PlaysModule.getPlaysByGame(app, gameId)),
);

const readBorrower = readForStored(['Lent'], async ({ repository }, id) => {
  const lents = await repository.lentsService.getLents();
  return LoadCurrentGameBorrowerAction(lents.find(({ gameId }) => gameId === id)?.name ?? null);
});

/** The photos of all plays of the game. */
const readPhotos = readForStored(['Image', 'Plays'], async ({ repository }, gameId) => {
  const plays = await repository.playsService.getPlaysByGame(gameId);
  const rows = await repository.imagesService.getImagesByPlayIds(plays.map(({ id }) => id));
  return LoadImagesCurrentGameAction(rows.map(ImageState.fromRepository));
});

/** The values of the user's own fields. */
const readExtraData = readForStored(['CustomField', 'CustomData'], async (app, gameId) => {
  const rows = await app.repository.customFieldsService.getCustomExtraDataByGames(gameId);
  return LoadCurrentGameExtraDataAction(rows.map(CustomExtraDataState.fromRepository));
});

/** The lines of the game's score sheet. */
const readFinalScoringCategories = readForStored(['FinalScoringCategory'], async (app, gameId) => {
  const { finalScoringService } = app.repository;
  const rows = await finalScoringService.getFinalScoringCategoriesByGameId(gameId);
  return LoadCurrentPlayFinalScoringCategoriesAction(
    rows.map(FinalScoringCategoryState.fromRepository),
  );
});

/** Readings of the game from the log. */
export const gameReadings = [
  readGame,
  readPlays,
  readBorrower,
  readPhotos,
  readExtraData,
  readFinalScoringCategories,
];

/** How many fans the game has on BGG, and whether the user is one. */
async function loadFans(app: App): Promise<void> {
  const game = shownGame(app);
  const { bggUserId } = app.store.getState().collectionBGG;
  const user = getBGGUser(app);
  if (!game || !GameState.hasBggId(game) || !user || bggUserId === null) return;
  const fans = await app.bgg.getFan(user, game.bggId, bggUserId);
  // The user may have changed it since BGG was asked.
  if (EitherRef.hasErrors(fans) || shownGame(app)?.fanId !== game.fanId) return;
  showChanges(app, { numFans: fans.item.numfans, fanId: fans.item.fanid });
}

/** Asks BGG something about the shown game. */
async function loadFromBgg<T>(
  app: App,
  ask: (game: BggGame) => Promise<EitherRef<T>>,
  action: (answer: T, game: BggGame) => PayloadAction<unknown> | null,
): Promise<Problem> {
  const game = shownGame(app);
  if (!game || !GameState.hasBggId(game)) return null;
  return askBgg(
    app,
    () => ask(game),
    answer => action(answer, game),
  );
}

/** The game as BGG describes it. Several sections of a page may wait for the same answer. */
export async function loadBoardGameGeek(app: App): Promise<Problem> {
  const game = shownGame(app);
  if (!game || !GameState.hasBggId(game)) return null;
  if (app.store.getState().currentGame.boardGameGeek?.id === game.bggId) return null;
  return askOnce(app, 'boardGameGeek', async () => {
    const problem = await loadFromBgg(
      app,
      ({ bggId }) => app.bgg.getBoardGame(bggId),
      LoadCurrentBoardGameGeekAction,
    );
    const { boardGameGeek } = app.store.getState().currentGame;
    if (boardGameGeek) await takeOver(app, game, boardGameGeek);
    return problem;
  });
}

/** The ratings on BGG change, and a game from a list has no colours yet. */
async function takeOver(app: App, game: GameState, found: BoardGame): Promise<void> {
  const { average, averageweight, rankBoardgame } = found;
  showChanges(app, { average, averageweight, rankBoardgame });
  if (game.id !== null) {
    const { gamesService } = app.repository;
    await gamesService.updateAverages(game.id, average, averageweight, rankBoardgame);
  } else if (!game.dominantColor) {
    const palette = await app.images.getImagePaletteInfo(found.thumbnail);
    if (palette) showChanges(app, getPictureLook(palette));
  }
}

/** The newest come first. */
export async function loadExpansions(app: App): Promise<Problem> {
  const problem = await loadBoardGameGeek(app);
  const { boardGameGeek, expansions } = app.store.getState().currentGame;
  if (problem || !boardGameGeek || expansions) return problem;
  const ids = boardGameGeek.expansions.map(({ objectId }) => objectId);
  return loadFromBgg(
    app,
    async () =>
      ids.length === 0 ? EitherRef.item([]) : app.bgg.getBoardGames(ids, { isWhole: true }),
    games =>
      LoadCurrentGameExpansionsAction(
        games
          .map(game => GameState.fromBoardGame(game))
          .toSorted((a, b) => (b.yearPublished ?? 0) - (a.yearPublished ?? 0)),
      ),
  );
}

/** The entries that the game has in the user's collection on BGG by now. */
export async function loadCopies(app: App): Promise<Problem> {
  const { username } = app.store.getState().collectionBGG;
  return loadFromBgg(
    app,
    async ({ bggId }) => (username ? app.bgg.userEntries(username, bggId) : EitherRef.item([])),
    LoadCurrentGameCopiesAction,
  );
}

export const loadFansAlsoLike = (app: App): Promise<Problem> =>
  loadFromBgg(
    app,
    ({ bggId }) => app.bgg.getFansAlsoLike(bggId),
    ({ items }) => LoadCurrentGameRelatedAction(items),
  );

export const loadPhotos = (app: App): Promise<Problem> =>
  loadFromBgg(app, ({ bggId }) => app.bgg.getBoardGamePhotos(bggId), LoadCurrentGamePhotosAction);

/** In the chosen language. */
export function loadVideos(app: App): Promise<Problem> {
  const chosen = () => app.store.getState().currentGame.languageVideos;
  const language = chosen();
  return loadFromBgg(
    app,
    ({ bggId }) => app.bgg.getBoardGameVideos(bggId, language?.languageid || null),
    videos => (language === chosen() ? LoadCurrentGameVideosAction(videos) : null),
  );
}

/** In the chosen language. */
export function loadFiles(app: App): Promise<Problem> {
  const chosen = () => app.store.getState().currentGame.languageFiles;
  const language = chosen();
  return loadFromBgg(
    app,
    ({ bggId }) => app.bgg.getBoardGameFiles(bggId, { languageid: language?.languageid || null }),
    files => (language === chosen() ? LoadFilesAction(files) : null),
  );
}

export const loadForums = (app: App): Promise<Problem> =>
  loadFromBgg(
    app,
    ({ bggId }) => app.bgg.getForumList(bggId),
    ({ items }) => LoadForumListAction(items),
  );
