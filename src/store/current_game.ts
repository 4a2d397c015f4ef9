import { createAction } from '@reduxjs/toolkit';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type { BoardGameFiles } from '#/models/bgg_board_game/board_game_files';
import type {
  BoardGameConfigLanguage,
  BoardGamePhotos,
  BoardGameVideos,
} from '#/models/bgg_board_game/board_game_media';
import type { ForumListItemRef } from '#/models/bgg_board_game/forum_ref';
import type { RelatedGamesData } from '#/models/bgg_board_game/related_games';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import type { FinalScoringCategoryState } from '#/models/final_scoring_state';
import type { GameState } from '#/models/game_state';
import type { GameStats } from '#/models/game_stats';
import type { ImageState } from '#/models/image_state';
import type { ItemRef } from '#/models/item_ref';
import type { PlayState } from '#/models/play_state';
import type { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The game's page. null stands for what has not been loaded. */
export type CurrentGameState = Readonly<{
  currentGame: GameState | null;
  /** The game is in the collection, not just on BGG. */
  local: boolean;
  boardGameGeek: BoardGame | null;
  showOnlyMePlays: boolean;
  gamePhotos: BoardGamePhotos | null;
  videos: BoardGameVideos | null;
  languageVideos: BoardGameConfigLanguage | null;
  files: BoardGameFiles | null;
  languageFiles: BoardGameConfigLanguage | null;
  forums: readonly ForumListItemRef[] | null;
  finalScoringCategories: readonly FinalScoringCategoryState[];
  images: readonly ImageState[];
  expansions: readonly GameState[] | null;
  copies: readonly ItemRef[] | null;
  relatedGames: readonly RelatedGamesData[] | null;
  extraData: readonly CustomExtraDataState[];
  rulesChat: RulesChatAIState | null;
  allPlaysOfGame: readonly PlayState[] | null;
  stats: GameStats | null;
}>;

export const CurrentGameState = {
  init: (): CurrentGameState => ({
    currentGame: null,
    local: false,
    boardGameGeek: null,
    showOnlyMePlays: false,
    gamePhotos: null,
    videos: null,
    languageVideos: null,
    files: null,
    languageFiles: null,
    forums: null,
    finalScoringCategories: [],
    images: [],
    expansions: null,
    copies: null,
    relatedGames: null,
    extraData: [],
    rulesChat: null,
    allPlaysOfGame: null,
    stats: null,
  }),
};

export const LoadCurrentGameAction = createAction<GameState>('LoadCurrentGameAction');
/** For a game that is not in the collection. */
export const LoadCurrentGameNoLocalAction = createAction<GameState>('LoadCurrentGameNoLocalAction');
export const UpdateCurrentGameAction = createAction<GameState>('UpdateCurrentGameAction');
export const UpdateCurrentGameLocalAction = createAction<boolean>('UpdateCurrentGameLocalAction');
export const LoadCurrentBoardGameGeekAction = createAction<BoardGame>(
  'LoadCurrentBoardGameGeekAction',
);
export const LoadCurrentGameOnlyMyPlaysAction = createAction<boolean>(
  'LoadCurrentGameOnlyMyPlaysAction',
);
export const LoadCurrentGamePhotosAction = createAction<BoardGamePhotos>(
  'LoadCurrentGamePhotosAction',
);
export const LoadCurrentGameVideosAction = createAction<BoardGameVideos>(
  'LoadCurrentGameVideosAction',
);
export const LoadCurrentLanguageVideosAction = createAction<BoardGameConfigLanguage>(
  'LoadCurrentLanguageVideosAction',
);
export const LoadFilesAction = createAction<BoardGameFiles>('LoadFilesAction');
export const LoadCurrentLanguageFilesAction = createAction<BoardGameConfigLanguage>(
  'LoadCurrentLanguageFilesAction',
);
export const LoadForumListAction = createAction<readonly ForumListItemRef[]>('LoadForumListAction');
export const LoadCurrentPlayFinalScoringCategoriesAction = createAction<
  readonly FinalScoringCategoryState[]
>('LoadCurrentPlayFinalScoringCategoriesAction');
export const LoadImagesCurrentGameAction = createAction<readonly ImageState[]>(
  'LoadImagesCurrentGameAction',
);
export const LoadCurrentGameExpansionsAction = createAction<readonly GameState[]>(
  'LoadCurrentGameExpansionsAction',
);
export const LoadCurrentGameCopiesAction = createAction<readonly ItemRef[]>(
  'LoadCurrentGameCopiesAction',
);
export const LoadCurrentGameRelatedAction = createAction<readonly RelatedGamesData[]>(
  'LoadCurrentGameRelatedAction',
);
export const LoadCurrentGameExtraDataAction = createAction<readonly CustomExtraDataState[]>(
  'LoadCurrentGameExtraDataAction',
);
export const LoadCurrentGameRulesAction = createAction<RulesChatAIState>(
  'LoadCurrentGameRulesAction',
);
export const LoadCurrentGameStatsAction = createAction<GameStats>('LoadCurrentGameStatsAction');
export const LoadCurrentGameAllPlaysOfGameAction = createAction<readonly PlayState[]>(
  'LoadCurrentGameAllPlaysOfGameAction',
);

const open =
  (local: boolean) =>
  (_: CurrentGameState, currentGame: GameState): CurrentGameState => ({
    ...CurrentGameState.init(),
    currentGame,
    local,
  });

export const currentGameStateReducer = sliceReducer(CurrentGameState.init, slice =>
  slice
    .on(LoadCurrentGameAction, open(true))
    .on(LoadCurrentGameNoLocalAction, open(false))
    .set(UpdateCurrentGameAction, 'currentGame')
    .set(UpdateCurrentGameLocalAction, 'local')
    .set(LoadCurrentBoardGameGeekAction, 'boardGameGeek')
    .set(LoadCurrentGameOnlyMyPlaysAction, 'showOnlyMePlays')
    .set(LoadCurrentGamePhotosAction, 'gamePhotos')
    .set(LoadCurrentGameVideosAction, 'videos')
    .set(LoadCurrentLanguageVideosAction, 'languageVideos')
    .set(LoadFilesAction, 'files')
    .set(LoadCurrentLanguageFilesAction, 'languageFiles')
    .set(LoadForumListAction, 'forums')
    .set(LoadCurrentPlayFinalScoringCategoriesAction, 'finalScoringCategories')
    .set(LoadImagesCurrentGameAction, 'images')
    .set(LoadCurrentGameExpansionsAction, 'expansions')
    .set(LoadCurrentGameCopiesAction, 'copies')
    .set(LoadCurrentGameRelatedAction, 'relatedGames')
    .set(LoadCurrentGameExtraDataAction, 'extraData')
    .set(LoadCurrentGameRulesAction, 'rulesChat')
    .set(LoadCurrentGameAllPlaysOfGameAction, 'allPlaysOfGame')
    .set(LoadCurrentGameStatsAction, 'stats'),
);
