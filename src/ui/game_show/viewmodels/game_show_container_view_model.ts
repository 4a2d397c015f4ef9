import { type App, STEP_BACK } from '#/app/app';
import { loadCurrentGameByBGGId, loadCurrentGameByGameState } from '#/commons/current_game';
import { updateGames } from '#/lists/games';
import { updateColletions } from '#/lists/plays';
import type { EditCollection } from '#/models/edit_collection';
import { GameState, type StoredGame } from '#/models/game_state';
import type { GameConfigLanguage, GameVideo } from '#/models/game_videos';
import type { PlayState } from '#/models/play_state';
import { EitherRef } from '#/models/responses/either_ref';
import { BoardgameModule } from '#/modules/boardgame_module';
import { addToCollection } from '#/modules/new_game';
import { getOrAddGame, isStored } from '#/modules/stored_game';
import { LogsModule } from '#/platform/logs_module';
import { ResData } from '#/res/res_data';
import type { AppState } from '#/store/app_state';
import {
  type CurrentGameState,
  LoadCurrentGameAction,
  LoadCurrentGameNoLocalAction,
  LoadCurrentGameOnlyMyPlaysAction,
  LoadCurrentLanguageVideosAction,
  RemoveLastGameCurrentGameAction,
  UpdateCurrentGameLocalAction,
} from '#/store/current_game';
import { LoadCurrentPlayAction } from '#/store/current_play';
import { ClearNewPlayAction } from '#/store/new_play';
import { gameEdits } from '#/ui/game_show/viewmodels/game_edits';
import {
  loadBoardGameGeek,
  loadCopies,
  loadExpansions,
  loadExtraData,
  loadFansAlsoLike,
  loadGamePage,
  loadOwnLog,
  loadPhotos,
  loadVideos,
  type Problem,
} from '#/ui/game_show/viewmodels/game_page_load';
import { isShown, showChanges, shownGame } from '#/ui/game_show/viewmodels/shown_game';

/** The page of one game. Whoever opens it has made the game the current one. */
export const GameShowContainerViewModel = {
  select(state: AppState) {
    const { currentGame, preferences, collectionBGG, ads, playsOnDialog, me, tags } = state;
    const { bggId = null } = currentGame.currentGame ?? {};
    return {
      ...currentGame,
      hasBGGId: GameState.hasBggId({ bggId }),
      plays: playsOnDialog.plays,
      me,
      tags: tags.tags,
      logged: collectionBGG.logged,
      ad: (ads.showAds && bggId && ads.ads.find(({ bgggId }) => bgggId === bggId)) || null,
      orderGameSections: preferences.orderGameSections,
      noShowAIApps: preferences.noShowAIApps,
      test: preferences.test,
    };
  },

  operations(app: App) {
    const { store, repository, navigator, bgg } = app;
    const edits = gameEdits(app);
    /** What the page showed when something else covered it: that may have been another game's page. */
    let covered: CurrentGameState | null = null;

    const isInCollection = async ({ id, bggId }: GameState): Promise<boolean> => {
      const { gamesService } = repository;
      const row =
        id === null
          ? await gamesService.getGameByBGGId(bggId ?? 0)
          : await gamesService.getGameById(id);
      return row?.visible === 1;
    };

    const showPreviousGame = async () => {
      const previous = store.getState().currentGame.breadcrumbsGame.at(-2);
      if (!previous) return;
      const local = await isInCollection(previous);
      store.dispatch(RemoveLastGameCurrentGameAction());
      store.dispatch(UpdateCurrentGameLocalAction(local));
    };

    /** The back gesture leads from a game to the one whose page led there. */
    const follow = async (open: () => Promise<unknown>): Promise<void> => {
      const { length } = store.getState().currentGame.breadcrumbsGame;
      await open();
      if (store.getState().currentGame.breadcrumbsGame.length > length) {
        void navigator.push(STEP_BACK).then(showPreviousGame);
      }
    };

    return {
      ...edits,

      loadGamePage: () => loadGamePage(app),
      loadBoardGameGeek: () => loadBoardGameGeek(app),
      loadExpansions: () => loadExpansions(app),
      loadCopies: () => loadCopies(app),
      loadFansAlsoLike: () => loadFansAlsoLike(app),
      loadPhotos: () => loadPhotos(app),
      loadVideos: () => loadVideos(app),

      onCovered() {
        covered = store.getState().currentGame;
      },
      onUncovered() {
        if (!covered?.currentGame) return;
        const { breadcrumbsGame, currentGame, local } = covered;
        if (isShown(app, currentGame)) {
          void loadOwnLog(app);
        } else {
          const open = local ? LoadCurrentGameAction : LoadCurrentGameNoLocalAction;
          for (const [index, game] of breadcrumbsGame.entries()) {
            store.dispatch(open({ game, useBreadcrumbs: index > 0 }));
          }
          void loadGamePage(app);
        }
      },

      openGame: (game: GameState) =>
        follow(() => loadCurrentGameByGameState(app, game, { useBreadcrumbs: true })),

      /** Tells whether there is such a game. */
      async openGameByBGGId(bggId: number): Promise<boolean> {
        let isFound = false;
        await follow(async () => {
          isFound = await loadCurrentGameByBGGId(app, bggId, {
            useBreadcrumbs: true,
          });
        });
        return isFound;
      },

      setShowOnlyMePlays: (value: boolean) =>
        store.dispatch(LoadCurrentGameOnlyMyPlaysAction(value)),

      openPlay(play: PlayState) {
        store.dispatch(LoadCurrentPlayAction(play));
        void navigator.push('/play');
      },

      /** "All" has no id. */
      async loadVideosByLanguage(language: GameConfigLanguage): Promise<Problem> {
        store.dispatch(LoadCurrentLanguageVideosAction(language));
        return loadVideos(app);
      },

      /** Where the video can be watched; its page on BGG does for those from elsewhere. */
      async getVideoUrl({ videoid, href }: GameVideo): Promise<string> {
        const info = await bgg.getBoardGameVideoInfo(videoid);
        if (!EitherRef.hasErrors(info) && info.item.video.host === 'youtube') {
          return `https://www.youtube.com/watch?v=${encodeURIComponent(info.item.video.id)}`;
        }
        return new URL(href, ResData.bggGamePage).href;
      },

      async getMechanicUrl(id: number): Promise<string | null> {
        const answer = await bgg.getBoardGameMechanic(id);
        return EitherRef.hasErrors(answer)
          ? null
          : new URL(answer.item.href, ResData.bggGamePage).href;
      },

      /** The game's names in other languages. */
      async getAlternateNames(): Promise<readonly string[]> {
        const game = shownGame(app);
        if (!game || !GameState.hasBggId(game)) return [];
        const answer = await bgg.getBoardGameNames(game.bggId);
        return EitherRef.hasErrors(answer) ? [] : answer.item.names;
      },

      async deleteGame(): Promise<void> {
        const game = shownGame(app);
        if (!game) return;
        await BoardgameModule.delete(app, game);
        await updateGames(app);
        await updateColletions(app);
      },

      /** The page shows the game as one of the collection at once, and takes it back if that fails. */
      async addToCollection(edit: EditCollection): Promise<boolean> {
        const game = shownGame(app);
        if (!game) return false;
        store.dispatch(UpdateCurrentGameLocalAction(true));
        try {
          const stored = await getStoredGame(app, game);
          if (stored) {
            await addToCollection(app, stored, edit);
            showChanges(app, game, { id: stored.id, visible: true, ...edit });
            void loadExtraData(app);
            return true;
          }
        } catch (error) {
          LogsModule.logErrorToDataBase(error);
        }
        if (isShown(app, game)) store.dispatch(UpdateCurrentGameLocalAction(false));
        return false;
      },

      async prepareNewPlay(): Promise<boolean> {
        const shown = shownGame(app);
        const game = shown && (await getStoredGame(app, shown));
        if (!game) return false;
        showChanges(app, shown, { id: game.id });
        store.dispatch(ClearNewPlayAction({ game, metting: null }));
        return true;
      },
    };
  },
};

/** A game of BGG gets a row outside of the collection, which plays can refer to. */
const getStoredGame = async (app: App, game: GameState): Promise<StoredGame | null> =>
  isStored(game) ? game : getOrAddGame(app, game.bggId ?? 0);

export type GameShowModel = ReturnType<typeof GameShowContainerViewModel.select> &
  ReturnType<typeof GameShowContainerViewModel.operations>;
