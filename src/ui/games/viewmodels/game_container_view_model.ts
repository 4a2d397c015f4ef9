import type { App } from '#/app/app';
import { updateFilteredGamesByText, updateGames } from '#/lists/games';
import { updateAllTags } from '#/lists/tags';
import type { GameFieldsType, SearchGameType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { AppState } from '#/store/app_state';
import { LoadCurrentGameAction } from '#/store/current_game';
import {
  type BoardGamesState,
  LoadAgeFilterAction,
  LoadFilterGameFieldsTypeAction,
  LoadingGamesAction,
  LoadNumberOfPlayersFilterAction,
  LoadOrderAscGameAction,
  LoadOrderGameFieldsTypeAction,
  LoadSearchAllAction,
  LoadSearchFortradeAction,
  LoadSearchOwnAction,
  LoadSearchPreorderedAction,
  LoadSearchPrevownedAction,
  LoadSearchWantAction,
  LoadSearchWantToBuyAction,
  LoadSearchWantToPlayAction,
  LoadSearchWishlistAction,
  LoadShowExpansionFilterAction,
  LoadTagsFilterAction,
  LoadTimeFilterAction,
} from '#/store/games';

/** The switch of each collection status, and what flips it. */
const statuses = {
  OWN: ['searchOwn', LoadSearchOwnAction],
  PREVOWNED: ['searchPrevowned', LoadSearchPrevownedAction],
  FORTRADE: ['searchFortrade', LoadSearchFortradeAction],
  WANT: ['searchWant', LoadSearchWantAction],
  WANTTOPLAY: ['searchWanttoplay', LoadSearchWantToPlayAction],
  WANTTOBUY: ['searchWanttobuy', LoadSearchWantToBuyAction],
  WISHLIST: ['searchWishlist', LoadSearchWishlistAction],
  PREORDERED: ['searchPreordered', LoadSearchPreorderedAction],
} as const satisfies Record<Exclude<SearchGameType, 'ALL'>, unknown>;

const selectedSearchTypes = (games: BoardGamesState): SearchGameType[] =>
  (Object.keys(statuses) as (keyof typeof statuses)[]).filter(type => games[statuses[type][0]]);

/** The collection with its search, filters and order, for the list and for the filters' own sheet. */
export const GameContainerViewModel = {
  select: ({ games, preferences, tags }: AppState) => ({
    gamesListLayout: preferences.gamesListLayout,
    loading: games.loading,
    games: games.games,
    filteredGames: games.filteredGames,
    /** What the typed text is looked for in. */
    filter: games.filter === 'DESIGNER' ? ('DESIGNER' as const) : ('NAME' as const),
    order: games.order,
    orderAsc: games.orderAsc,
    showExpansion: games.showExpansion,
    numberOfPlayersFilter: games.numberOfPlayersFilter,
    timeFilter: games.timeFilter,
    ageFilter: games.ageFilter,
    searchAll: games.searchAll,
    searchTypes: selectedSearchTypes(games),
    tags: tags.tags.map(({ name }) => name),
    selectedTags: games.tags,
  }),

  operations(app: App) {
    const { store } = app;
    const settings = () => store.getState().games;

    /** Shows the collection as the settings want it now. */
    async function reload(): Promise<void> {
      try {
        await Promise.all([updateAllTags(app), updateGames(app)]);
      } finally {
        store.dispatch(LoadingGamesAction(false));
      }
    }

    return {
      /** A collection that was shown before stays on the screen while it is read again. */
      open(): Promise<void> {
        if (settings().games.length === 0) store.dispatch(LoadingGamesAction(true));
        return reload();
      },

      filterByText: (text: string) => updateFilteredGamesByText(app, text),

      selectGame: (game: GameState) =>
        store.dispatch(LoadCurrentGameAction({ game, useBreadcrumbs: false })),

      changeFilterField(field: GameFieldsType): Promise<void> {
        store.dispatch(LoadFilterGameFieldsTypeAction(field));
        return reload();
      },

      changeOrderField(field: GameFieldsType): Promise<void> {
        store.dispatch(LoadOrderGameFieldsTypeAction(field));
        return reload();
      },

      changeOrderAsc(asc: boolean): Promise<void> {
        store.dispatch(LoadOrderAscGameAction(asc));
        return reload();
      },

      /** Without any status the whole collection shows. */
      toggleSearchType(type: SearchGameType): Promise<void> {
        if (type !== 'ALL') {
          const [field, action] = statuses[type];
          store.dispatch(action(!settings()[field]));
        }
        if (type === 'ALL' || selectedSearchTypes(settings()).length === 0) {
          store.dispatch(LoadSearchAllAction(true));
        }
        return reload();
      },

      toggleShowExpansion(): Promise<void> {
        store.dispatch(LoadShowExpansionFilterAction(!settings().showExpansion));
        return reload();
      },

      changePlayersFilter(players: number): Promise<void> {
        store.dispatch(LoadNumberOfPlayersFilterAction(players));
        return reload();
      },

      changeTimeFilter(minutes: number): Promise<void> {
        store.dispatch(LoadTimeFilterAction(minutes));
        return reload();
      },

      changeAgeFilter(years: number): Promise<void> {
        store.dispatch(LoadAgeFilterAction(years));
        return reload();
      },

      changeTags(tags: readonly string[]): Promise<void> {
        store.dispatch(LoadTagsFilterAction(tags));
        return reload();
      },

      /** Takes back whatever narrows the collection. */
      showAllGames(): Promise<void> {
        store.dispatch(LoadSearchAllAction(true));
        store.dispatch(LoadShowExpansionFilterAction(true));
        store.dispatch(LoadNumberOfPlayersFilterAction(0));
        store.dispatch(LoadTimeFilterAction(0));
        store.dispatch(LoadAgeFilterAction(0));
        store.dispatch(LoadTagsFilterAction([]));
        return reload();
      },
    };
  },
};

export type GamesModel = ReturnType<typeof GameContainerViewModel.select> &
  ReturnType<typeof GameContainerViewModel.operations>;
