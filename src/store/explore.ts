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
import { defineSlice } from '#/store/define_slice';

/** A list as BGG answered it, and when: who comes back sees it at once. */
export type Answer<T> = Readonly<{ items: readonly T[]; time: number }>;

const LIFETIME = 60 * 60 * 1000;

export const Answer = {
  of: <T>(items: readonly T[]): Answer<T> => ({ items, time: Date.now() }),
  /** Still shows, until BGG has answered again. */
  outdated: <T>(answer: Answer<T>): Answer<T> => ({ ...answer, time: 0 }),
  isOld: (answer: Answer<unknown>): boolean => Date.now() - answer.time > LIFETIME,
};

/** Each list stands under what was asked for, so that a late answer shows in no other's place. */
type Answers<Asked extends string, T> = Readonly<Partial<Record<Asked, Answer<T>>>>;
type OfOne<Asked, T> = Readonly<{ of: Asked; answer: Answer<T> }>;

/** Lists from BGG: hot games, rankings, credits, searches and other people's collections. */
export type ExploreState = Readonly<{
  hotness: Answer<HotnessState> | null;
  ranking: Answers<BGGRankingGames, RankedGame>;
  bggRankingGames: BGGRankingGames;
  creditObjectType: ObjectType;
  /** Of all three kinds. */
  creditObjects: readonly ObjectState[] | null;
  /** By user name, as the plays. */
  userCollection: Answers<string, ItemRef>;
  userPlays: Answers<string, PlayRef>;
  exploreUserType: ExploreUserType;
  search: readonly BoardGame[];
  searchRef: readonly BoardGameRef[];
  /** null until they are known. */
  sections: readonly ExploreSection[] | null;
  /** The name of the user whom the section shows; null for the first one. */
  sectionSelected: string | null;
  /** A search is under way. */
  loading: boolean;
  /** The BGG users whom the user follows. Saved. */
  exploreBGGUsers: readonly string[];
  /** The statuses that games of the own collection hold, by BGG id. */
  bggIdGamesInCollection: readonly Pair<number, readonly SearchGameType[]>[];
}>;

export const ExploreState = {
  init: (): ExploreState => ({
    hotness: null,
    ranking: {},
    bggRankingGames: 'ALL',
    creditObjectType: 'DESIGNER',
    creditObjects: null,
    userCollection: {},
    userPlays: {},
    exploreUserType: 'GAMES',
    search: [],
    searchRef: [],
    sections: null,
    sectionSelected: null,
    loading: false,
    exploreBGGUsers: [],
    bggIdGamesInCollection: [],
  }),
};

const slice = defineSlice(ExploreState.init);

export const LoadingExploreAction = slice.set('LoadingExploreAction', 'loading');
export const LoadExploreHotnessAction = slice.set('LoadExploreHotnessAction', 'hotness');
export const LoadExploreRankingAction = slice.on(
  'LoadExploreRankingAction',
  (state, { of, answer }: OfOne<BGGRankingGames, RankedGame>) => ({
    ...state,
    ranking: { ...state.ranking, [of]: answer },
  }),
);
export const LoadExploreBGGRankingGamesAction = slice.set(
  'LoadExploreBGGRankingGamesAction',
  'bggRankingGames',
);
export const LoadExploreSearchAction = slice.set('LoadExploreSearchAction', 'search');
export const LoadExploreSearchRefAction = slice.set('LoadExploreSearchRefAction', 'searchRef');
export const LoadExploreUserCollectionAction = slice.on(
  'LoadExploreUserCollectionAction',
  (state, { of, answer }: OfOne<string, ItemRef>) => ({
    ...state,
    userCollection: { ...state.userCollection, [of]: answer },
  }),
);
export const LoadExploreUserPlaysAction = slice.on(
  'LoadExploreUserPlaysAction',
  (state, { of, answer }: OfOne<string, PlayRef>) => ({
    ...state,
    userPlays: { ...state.userPlays, [of]: answer },
  }),
);
export const LoadExploreUserTypeAction = slice.set('LoadExploreUserTypeAction', 'exploreUserType');
export const LoadExploreSectionsAction = slice.set('LoadExploreSectionsAction', 'sections');
export const LoadExploreSelectedAction = slice.set('LoadExploreSelectedAction', 'sectionSelected');
export const ExploreBGGIdGamesInCollectionAction = slice.set(
  'ExploreBGGIdGamesInCollectionAction',
  'bggIdGamesInCollection',
);
export const ExploreCreditObjectTypeAction = slice.set(
  'ExploreCreditObjectTypeAction',
  'creditObjectType',
);
export const ExploreCreditObjectsAction = slice.set('ExploreCreditObjectsAction', 'creditObjects');
export const ExploreAddBGGUserNameAction = slice.on(
  'ExploreAddBGGUserNameAction',
  (state, username: string) => ({
    ...state,
    exploreBGGUsers: [...state.exploreBGGUsers, username],
  }),
);
export const ExploreRemoveBGGUserNameAction = slice.on(
  'ExploreRemoveBGGUserNameAction',
  (state, username: string) => {
    const first = state.exploreBGGUsers.indexOf(username);
    return {
      ...state,
      exploreBGGUsers: state.exploreBGGUsers.filter((_, index) => index !== first),
    };
  },
);

export const exploreStateReducer = slice.reducer;
