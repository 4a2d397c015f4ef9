import { createAction } from '@reduxjs/toolkit';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { RankedGame } from '#/models/bgg_board_game/ranked_game';
import type {
  BGGRankingGames,
  ExploreUserType,
  ObjectType,
  SearchGameType,
} from '#/models/enumerations';
import type { ExploreSection } from '#/models/explore_section';
import type { HotnessState } from '#/models/hotness_state';
import type { ItemRef } from '#/models/item_ref';
import type { ObjectState } from '#/models/object_state';
import type { Pair } from '#/models/pair';
import { sliceReducer } from '#/store/slice_reducer';

/** What the user browses on BGG: hot games, rankings, credits, searches and other collections. */
export type ExploreState = Readonly<{
  hotness: readonly HotnessState[];
  ranking: readonly RankedGame[];
  bggRankingGames: BGGRankingGames;
  creditObjectType: ObjectType;
  creditObjects: readonly ObjectState[];
  userCollection: readonly ItemRef[];
  userPlays: readonly PlayRef[];
  exploreUserType: ExploreUserType;
  search: readonly BoardGame[];
  searchRef: readonly BoardGameRef[];
  sections: readonly ExploreSection[];
  sectionSelected: number;
  loading: boolean;
  /** The BGG users whom the user follows. Saved. */
  exploreBGGUsers: readonly string[];
  /** The statuses that games of the own collection hold, by BGG id. */
  bggIdGamesInCollection: readonly Pair<number, readonly SearchGameType[]>[];
}>;

export const ExploreState = {
  init: (): ExploreState => ({
    hotness: [],
    ranking: [],
    bggRankingGames: 'ALL',
    creditObjectType: 'DESIGNER',
    creditObjects: [],
    userCollection: [],
    userPlays: [],
    exploreUserType: 'GAMES',
    search: [],
    searchRef: [],
    sections: [],
    sectionSelected: 0,
    loading: false,
    exploreBGGUsers: [],
    bggIdGamesInCollection: [],
  }),
};

export const LoadingExploreAction = createAction<boolean>('LoadingExploreAction');
export const LoadExploreHotnessAction = createAction<readonly HotnessState[]>(
  'LoadExploreHotnessAction',
);
export const LoadExploreRankingAction = createAction<readonly RankedGame[]>(
  'LoadExploreRankingAction',
);
export const LoadExploreBGGRankingGamesAction = createAction<BGGRankingGames>(
  'LoadExploreBGGRankingGamesAction',
);
export const LoadExploreSearchAction =
  createAction<readonly BoardGame[]>('LoadExploreSearchAction');
export const LoadExploreSearchRefAction = createAction<readonly BoardGameRef[]>(
  'LoadExploreSearchRefAction',
);
export const LoadExploreUserCollectionAction = createAction<readonly ItemRef[]>(
  'LoadExploreUserCollectionAction',
);
export const LoadExploreUserPlaysAction = createAction<readonly PlayRef[]>(
  'LoadExploreUserPlaysAction',
);
export const LoadExploreUserTypeAction = createAction<ExploreUserType>('LoadExploreUserTypeAction');
export const LoadExploreSectionsAction = createAction<readonly ExploreSection[]>(
  'LoadExploreSectionsAction',
);
export const LoadExploreSelectedAction = createAction<number>('LoadExploreSelectedAction');
export const ExploreBGGIdGamesInCollectionAction = createAction<
  ExploreState['bggIdGamesInCollection']
>('ExploreBGGIdGamesInCollectionAction');
export const ExploreCreditObjectTypeAction = createAction<ObjectType>(
  'ExploreCreditObjectTypeAction',
);
export const ExploreCreditObjectsAction = createAction<readonly ObjectState[]>(
  'ExploreCreditObjectsAction',
);
export const ExploreAddBGGUserNameAction = createAction<string>('ExploreAddBGGUserNameAction');
export const ExploreRemoveBGGUserNameAction = createAction<string>(
  'ExploreRemoveBGGUserNameAction',
);

export const exploreStateReducer = sliceReducer(ExploreState.init, slice =>
  slice
    .set(LoadingExploreAction, 'loading')
    .set(LoadExploreHotnessAction, 'hotness')
    .set(LoadExploreRankingAction, 'ranking')
    .set(LoadExploreBGGRankingGamesAction, 'bggRankingGames')
    .set(LoadExploreSearchAction, 'search')
    .set(LoadExploreSearchRefAction, 'searchRef')
    .set(LoadExploreUserCollectionAction, 'userCollection')
    .set(LoadExploreUserPlaysAction, 'userPlays')
    .set(LoadExploreUserTypeAction, 'exploreUserType')
    .set(LoadExploreSectionsAction, 'sections')
    .set(LoadExploreSelectedAction, 'sectionSelected')
    .set(ExploreBGGIdGamesInCollectionAction, 'bggIdGamesInCollection')
    .set(ExploreCreditObjectTypeAction, 'creditObjectType')
    .set(ExploreCreditObjectsAction, 'creditObjects')
    .on(ExploreAddBGGUserNameAction, (state, username) => ({
      ...state,
      exploreBGGUsers: [...state.exploreBGGUsers, username],
    }))
    .on(ExploreRemoveBGGUserNameAction, (state, username) => {
      const first = state.exploreBGGUsers.indexOf(username);
      return {
        ...state,
        exploreBGGUsers: state.exploreBGGUsers.filter((_, index) => index !== first),
      };
    }),
);
