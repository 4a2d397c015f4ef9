import type { PayloadAction } from '@reduxjs/toolkit';
import type { App } from '#/app/app';
import { bggErrorText } from '#/bggapi/bgg_error_text';
import { updateImagesOnCurrentGame } from '#/lists/images';
import { updateAllTags } from '#/lists/tags';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { FinalScoringCategoryState } from '#/models/final_scoring_state';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import { PlaysModule } from '#/modules/plays_module';
import { getPictureLook } from '#/services/item_ref_changes';
import {
  LoadCurrentBoardGameGeekAction,
  LoadCurrentGameCopiesAction,
  LoadCurrentGameExpansionsAction,
  LoadCurrentGameExtraDataAction,
  LoadCurrentGamePhotosAction,
  LoadCurrentGameRelatedAction,
  LoadCurrentGameRulesAction,
  LoadCurrentGameVideosAction,
  LoadCurrentPlayFinalScoringCategoriesAction,
} from '#/store/current_game';
import { ClearPlaysOnDialogAction, LoadPlaysOnDialogAction } from '#/store/plays_on_dialog';
import { RulesChatListAIState } from '#/store/rules';
import { isShown, showChanges, shownGame } from '#/ui/game_show/viewmodels/shown_game';

type BggGame = GameState & Readonly<{ bggId: number }>;

/** Why a section has nothing to show; null when all went well. */
export type Problem = TextKey | null;

/** Reads what the page shows of its game as soon as it opens. */
export async function loadGamePage(app: App): Promise<void> {
  app.store.dispatch(ClearPlaysOnDialogAction());
  await Promise.all([
    loadOwnLog(app),
    loadExtraData(app),
    loadFinalScoringCategories(app),
    updateAllTags(app),
    loadBoardGameGeek(app),
    loadFans(app),
    loadRulesChat(app),
  ]);
}

/** Reads something for the shown game, and drops it if another one is shown by then. */
async function loadForGame(
  app: App,
  read: (game: GameState) => Promise<readonly PayloadAction<unknown>[]>,
): Promise<void> {
  const game = shownGame(app);
  if (!game) return;
  const actions = await read(game);
  if (isShown(app, game)) for (const action of actions) app.store.dispatch(action);
}

/** What the plays of the game tell. It changes on other pages. */
export const loadOwnLog = async (app: App): Promise<void> => {
  await Promise.all([loadAllGamePlays(app), updateImagesOnCurrentGame(app)]);
};

const loadAllGamePlays = (app: App): Promise<void> =>
  loadForGame(app, async ({ id }) =>
    id === null ? [] : [LoadPlaysOnDialogAction(await PlaysModule.getPlaysByGame(app, id))],
  );

/** The values of the user's own fields. */
export const loadExtraData = (app: App): Promise<void> =>
  loadForGame(app, async ({ id }) => {
    if (id === null) return [];
    const rows = await app.repository.customFieldsService.getCustomExtraDataByGames(id);
    return [LoadCurrentGameExtraDataAction(rows.map(CustomExtraDataState.fromRepository))];
  });

/** The lines of the game's score sheet. */
export const loadFinalScoringCategories = (app: App): Promise<void> =>
  loadForGame(app, async ({ id }) => {
    if (id === null) return [];
    const { finalScoringService } = app.repository;
    const rows = await finalScoringService.getFinalScoringCategoriesByGameId(id);
    return [
      LoadCurrentPlayFinalScoringCategoriesAction(
        rows.map(FinalScoringCategoryState.fromRepository),
      ),
    ];
  });

const loadRulesChat = (app: App): Promise<void> =>
  loadForGame(app, async game => {
    const chat = RulesChatListAIState.getChat(app.store.getState().rules, game);
    return chat ? [LoadCurrentGameRulesAction(chat)] : [];
  });

/** How many fans the game has on BGG, and whether the user is one. */
async function loadFans(app: App): Promise<void> {
  const game = shownGame(app);
  const { bggUserId } = app.store.getState().collectionBGG;
  const user = getBGGUser(app);
  if (!game || !GameState.hasBggId(game) || !user || bggUserId === null) return;
  const fans = await app.bgg.getFan(user, game.bggId, bggUserId);
  if (EitherRef.hasErrors(fans)) return;
  showChanges(app, game, { numFans: fans.item.numfans, fanId: fans.item.fanid });
}

/** Asks BGG something about the shown game. */
async function loadFromBgg<T>(
  app: App,
  ask: (game: BggGame) => Promise<EitherRef<T>>,
  action: (answer: T, game: BggGame) => PayloadAction<unknown>,
): Promise<Problem> {
  const game = shownGame(app);
  if (!game || !GameState.hasBggId(game)) return null;
  const answer = await ask(game);
  if (EitherRef.hasErrors(answer)) return bggErrorText(answer.errors) ?? 'bgg_no_answer';
  if (isShown(app, game)) app.store.dispatch(action(answer.item, game));
  return null;
}

/** The game as BGG describes it. Several sections may wait for the same answer. */
const described = new Map<number, Promise<Problem>>();

export async function loadBoardGameGeek(app: App): Promise<Problem> {
  const game = shownGame(app);
  if (!game || !GameState.hasBggId(game)) return null;
  if (app.store.getState().currentGame.boardGameGeek?.id === game.bggId) return null;
  const started = described.get(game.bggId);
  if (started) return started;
  const loading = loadFromBgg(
    app,
    ({ bggId }) => app.bgg.getBoardGame(bggId),
    LoadCurrentBoardGameGeekAction,
  );
  described.set(game.bggId, loading);
  try {
    const problem = await loading;
    const { boardGameGeek } = app.store.getState().currentGame;
    if (boardGameGeek?.id === game.bggId) await takeOver(app, game, boardGameGeek);
    return problem;
  } finally {
    described.delete(game.bggId);
  }
}

/** The ratings on BGG change, and a game from a list has no colours yet. */
async function takeOver(app: App, game: GameState, found: BoardGame): Promise<void> {
  const { average, averageweight, rankBoardgame } = found;
  showChanges(app, game, { average, averageweight, rankBoardgame });
  if (game.id !== null) {
    const { gamesService } = app.repository;
    await gamesService.updateAverages(game.id, average, averageweight, rankBoardgame);
  } else if (!game.dominantColor) {
    const palette = await app.images.getImagePaletteInfo(found.thumbnail);
    if (palette) showChanges(app, game, getPictureLook(palette));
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
    async () => (ids.length === 0 ? EitherRef.item([]) : app.bgg.getBoardGames(ids)),
    games =>
      LoadCurrentGameExpansionsAction(
        games
          .map(game => GameState.fromRepository(GameRepository.fromBoardGame(game, null)))
          .toSorted((a, b) => (b.yearPublished ?? 0) - (a.yearPublished ?? 0)),
      ),
  );
}

/** The entries that the game has in the user's collection on BGG. */
export async function loadCopies(app: App): Promise<Problem> {
  const { username } = app.store.getState().collectionBGG;
  return loadFromBgg(
    app,
    async () => (username ? app.bgg.userCollection(username) : EitherRef.item([])),
    (items, game) => LoadCurrentGameCopiesAction(items.filter(({ id }) => id === game.bggId)),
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
export const loadVideos = (app: App): Promise<Problem> =>
  loadFromBgg(
    app,
    ({ bggId }) => {
      const { languageVideos } = app.store.getState().currentGame;
      return app.bgg.getBoardGameVideos(bggId, languageVideos?.languageid || null);
    },
    LoadCurrentGameVideosAction,
  );
