/*
 * Keeps all that the page of one game shows. Opening a game starts again from the initial state,
 * so nothing of the previous game remains, and the parts of the page are then filled in by actions
 * that replace one field each. The parts may arrive in any order, but only after the opening,
 * which would wipe whatever was loaded before it.
 */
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
import { defineSlice } from '#/store/define_slice';

/** The game's page. null stands for what has not been loaded. */
type CurrentGameState = Readonly<{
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
  finalScoringCategories: readonly FinalScoringCategoryState[] | null;
  images: readonly ImageState[] | null;
  expansions: readonly GameState[] | null;
  copies: readonly ItemRef[] | null;
  /** The person to whom the game is lent. */
  borrower: string | null;
  relatedGames: readonly RelatedGamesData[] | null;
  /**
   * Starts as an empty list and not as null, so the page cannot tell from it whether the data has
   * been loaded.
   */
  extraData: readonly CustomExtraDataState[];
  rulesChat: RulesChatAIState | null;
  allPlaysOfGame: readonly PlayState[] | null;
  stats: GameStats | null;
}>;

const CurrentGameState = {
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
    finalScoringCategories: null,
    images: null,
    expansions: null,
    copies: null,
    borrower: null,
    relatedGames: null,
    extraData: [],
    rulesChat: null,
    allPlaysOfGame: null,
    stats: null,
  }),
};

/** For a game that is not in the log. */
const nothing = { allPlaysOfGame: [], finalScoringCategories: [], images: [] };

/**
 * Makes the reducer for opening a game. A game whose id is null has no records to wait for, so its
 * plays, scoring categories and images are empty lists at once; left at null they would look as if
 * they were still to be loaded. For a game with id 7 the condition is false, and spreading false
 * adds nothing. The order matters: the empty lists must follow the initial state to replace its
 * nulls.
 */
const open =
  (local: boolean) =>
  (_: CurrentGameState, currentGame: GameState): CurrentGameState => ({
    ...CurrentGameState.init(),
    ...(currentGame.id === null && nothing),
    currentGame,
    local,
  });

const slice = defineSlice(CurrentGameState.init);

/**
 * Which of the two opening actions is used decides the local flag; it is not worked out from the
 * game's id.
 */
export const LoadCurrentGameAction = slice.on<GameState>('LoadCurrentGameAction', open(true));
/** For a game that is not in the collection. */
export const LoadCurrentGameNoLocalAction = slice.on<GameState>(
  'LoadCurrentGameNoLocalAction',
  open(false),
);
/**
 * Replaces the game and keeps everything loaded for it, so it suits a change to the same game.
 * Going to another game needs one of the opening actions, or the old game's photos, plays and
 * figures would stay on the page.
 */
export const UpdateCurrentGameAction = slice.set('UpdateCurrentGameAction', 'currentGame');
/**
 * Flips the flag without opening the game again, so what has been loaded stays.
 */
export const UpdateCurrentGameLocalAction = slice.set('UpdateCurrentGameLocalAction', 'local');
export const LoadCurrentBoardGameGeekAction = slice.set(
  'LoadCurrentBoardGameGeekAction',
  'boardGameGeek',
);
/**
 * The choice lasts as long as the game is open: opening any game sets it back to false.
 */
export const LoadCurrentGameOnlyMyPlaysAction = slice.set(
  'LoadCurrentGameOnlyMyPlaysAction',
  'showOnlyMePlays',
);
export const LoadCurrentGamePhotosAction = slice.set('LoadCurrentGamePhotosAction', 'gamePhotos');
export const LoadCurrentGameVideosAction = slice.set('LoadCurrentGameVideosAction', 'videos');
/**
 * The languages are a field apart from the videos, so either can be there while the other is still
 * null.
 */
export const LoadCurrentLanguageVideosAction = slice.set(
  'LoadCurrentLanguageVideosAction',
  'languageVideos',
);
export const LoadFilesAction = slice.set('LoadFilesAction', 'files');
export const LoadCurrentLanguageFilesAction = slice.set(
  'LoadCurrentLanguageFilesAction',
  'languageFiles',
);
export const LoadForumListAction = slice.set('LoadForumListAction', 'forums');
export const LoadCurrentPlayFinalScoringCategoriesAction = slice.set(
  'LoadCurrentPlayFinalScoringCategoriesAction',
  'finalScoringCategories',
);
export const LoadImagesCurrentGameAction = slice.set('LoadImagesCurrentGameAction', 'images');
export const LoadCurrentGameExpansionsAction = slice.set(
  'LoadCurrentGameExpansionsAction',
  'expansions',
);
export const LoadCurrentGameCopiesAction = slice.set('LoadCurrentGameCopiesAction', 'copies');
export const LoadCurrentGameBorrowerAction = slice.set('LoadCurrentGameBorrowerAction', 'borrower');
export const LoadCurrentGameRelatedAction = slice.set(
  'LoadCurrentGameRelatedAction',
  'relatedGames',
);
/**
 * Takes the complete list; entries that are not in the new one are lost.
 */
export const LoadCurrentGameExtraDataAction = slice.set(
  'LoadCurrentGameExtraDataAction',
  'extraData',
);
/**
 * Opening a game clears the chat, so the questions about one game's rules do not turn up under
 * another.
 */
export const LoadCurrentGameRulesAction = slice.set('LoadCurrentGameRulesAction', 'rulesChat');
export const LoadCurrentGameStatsAction = slice.set('LoadCurrentGameStatsAction', 'stats');
export const LoadCurrentGameAllPlaysOfGameAction = slice.set(
  'LoadCurrentGameAllPlaysOfGameAction',
  'allPlaysOfGame',
);

export const currentGameStateReducer = slice.reducer;
