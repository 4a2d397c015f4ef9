import type { UnknownAction } from 'redux';
import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import type { Problem } from '#/lists/ask_bgg';
import { updateMe } from '#/lists/players';
import { updateAllTags } from '#/lists/tags';
import type { BoardGameFile } from '#/models/bgg_board_game/board_game_files';
import type {
  BoardGameConfigLanguage,
  BoardGameVideo,
} from '#/models/bgg_board_game/board_game_media';
import type { ForumListItemRef } from '#/models/bgg_board_game/forum_ref';
import type { EditCollection } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { EitherRef } from '#/models/responses/either_ref';
import { BoardgameModule } from '#/modules/boardgame_module';
import { addToCollection } from '#/modules/new_game';
import { LogsModule } from '#/platform/logs_module';
import { ResData } from '#/res/res_data';
import type { AppState } from '#/store/app_state';
import {
  LoadCurrentGameOnlyMyPlaysAction,
  LoadCurrentLanguageFilesAction,
  LoadCurrentLanguageVideosAction,
  UpdateCurrentGameLocalAction,
} from '#/store/current_game';
import { openGame } from '#/ui/game_show/open_game';
import { gameEdits } from '#/ui/game_show/viewmodels/game_edits';
import {
  gameReadings,
  loadBoardGameGeek,
  loadCopies,
  loadExpansions,
  loadFansAlsoLike,
  loadFiles,
  loadForums,
  loadGamePage,
  loadPhotos,
  loadVideos,
} from '#/ui/game_show/viewmodels/game_page_load';
import { getStoredGame, showChanges, shownGame } from '#/ui/game_show/viewmodels/shown_game';
import { openPlay } from '#/ui/plays_show/open_play';

const none: readonly PlayState[] = [];

/** The page of one game. */
export const GameShowContainerViewModel = {
  select(state: AppState) {
    const { currentGame, preferences, collectionBGG, ads, me, tags } = state;
    const { bggId = null } = currentGame.currentGame ?? {};
    return {
      ...currentGame,
      hasBGGId: GameState.hasBggId({ bggId }),
      plays: currentGame.allPlaysOfGame ?? none,
      me,
      tags: tags.tags,
      logged: collectionBGG.logged,
      ad: (ads.showAds && bggId && ads.ads.find(({ bgggId }) => bgggId === bggId)) || null,
      /** For now, only testers see it. */
      publisher:
        (preferences.test && ads.infoPublishers.find(each => each.bggId === bggId)) || null,
      orderGameSections: preferences.orderGameSections,
      noShowAIApps: preferences.noShowAIApps,
      test: preferences.test,
    };
  },

  reads: [...gameReadings, updateMe, updateAllTags],

  operations(app: App) {
    const { store, navigator, bgg } = app;

    /** "All" has no id. If BGG does not answer, the list and its language stay as they were. */
    async function chooseLanguage(
      field: 'languageVideos' | 'languageFiles',
      choose: (language: BoardGameConfigLanguage | null) => UnknownAction,
      load: (app: App) => Promise<Problem>,
      language: BoardGameConfigLanguage,
    ): Promise<Problem> {
      const chosen = () => store.getState().currentGame[field];
      const before = chosen();
      store.dispatch(choose(language));
      const problem = await load(app);
      if (problem && chosen() === language) store.dispatch(choose(before));
      return problem;
    }

    return {
      ...gameEdits(app),

      loadGamePage: () => loadGamePage(app),
      loadBoardGameGeek: () => loadBoardGameGeek(app),
      loadExpansions: () => loadExpansions(app),
      loadCopies: () => loadCopies(app),
      loadFansAlsoLike: () => loadFansAlsoLike(app),
      loadPhotos: () => loadPhotos(app),
      loadVideos: () => loadVideos(app),
      loadFiles: () => loadFiles(app),
      loadForums: () => loadForums(app),

      openGame: (game: GameState) => openGame(app, game),
      openPlay: (play: PlayState) => openPlay(app, play),

      setShowOnlyMePlays: (value: boolean) =>
        store.dispatch(LoadCurrentGameOnlyMyPlaysAction(value)),

      loadVideosByLanguage: (language: BoardGameConfigLanguage) =>
        chooseLanguage('languageVideos', LoadCurrentLanguageVideosAction, loadVideos, language),
      loadFilesByLanguage: (language: BoardGameConfigLanguage) =>
        chooseLanguage('languageFiles', LoadCurrentLanguageFilesAction, loadFiles, language),

      selectFile: (file: BoardGameFile) => void navigator.push('/files', file),
      selectForum: (forum: ForumListItemRef) => void navigator.push('/forums-threads', forum),

      /** The address of the video. Videos from other sites open on their page on BGG. */
      async getVideoUrl({ videoid, href }: BoardGameVideo): Promise<string> {
        const info = await bgg.getBoardGameVideoInfo(videoid);
        if (!EitherRef.hasErrors(info) && info.item.video.host === 'youtube') {
          return `https://www.youtube.com/watch?v=${encodeURIComponent(info.item.video.id)}`;
        }
        return ResData.getBGGLink(href) ?? '';
      },

      async getMechanicUrl(id: number): Promise<string | null> {
        const answer = await bgg.getBoardGameMechanic(id);
        return EitherRef.hasErrors(answer) ? null : ResData.getBGGLink(answer.item.href);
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
      },

      /** The page shows the game as one of the collection at once, and takes it back if that fails. */
      async addToCollection(edit: EditCollection): Promise<boolean> {
        store.dispatch(UpdateCurrentGameLocalAction(true));
        try {
          const stored = await getStoredGame(app);
          if (stored) {
            await addToCollection(app, stored, edit);
            showChanges(app, { id: stored.id, visible: true, ...edit });
            return true;
          }
        } catch (error) {
          LogsModule.logErrorToDataBase(error);
        }
        store.dispatch(UpdateCurrentGameLocalAction(false));
        return false;
      },

      /** Opens the form of a new play of the game. False when BGG does not answer. */
      async logPlay(): Promise<boolean> {
        const isWanted = stillHere(app);
        const game = await getStoredGame(app);
        if (!game) return false;
        showChanges(app, { id: game.id });
        if (isWanted()) void navigator.push('/new-play', { game, metting: null });
        return true;
      },
    };
  },
};

export type GameShowModel = ReturnType<typeof GameShowContainerViewModel.select> &
  ReturnType<typeof GameShowContainerViewModel.operations>;
