/*
 * Connects the collection's list and its filters to the store. select() turns the state into what
 * the screens show, the entries of reads load the games and tags, and the operations change the
 * settings by dispatching actions. No operation filters the list itself: it changes a setting, and
 * the games shown are those that the store holds after a read. The status filters keep one rule
 * between them, that either some status is chosen or the whole collection shows.
 */
import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { updateGames } from '#/lists/games';
import { updateAllTags } from '#/lists/tags';
import { type GameFieldsType, SearchGameType } from '#/models/enumerations';
import { createGame } from '#/modules/new_game';
import type { AppState } from '#/store/app_state';
import {
  type BoardGamesState,
  ClearLimitsOfGamesAction,
  LoadAgeFilterAction,
  LoadFilterGameFieldsTypeAction,
  LoadNumberOfPlayersFilterAction,
  LoadOrderAscGameAction,
  LoadOrderGameFieldsTypeAction,
  LoadShowExpansionFilterAction,
  LoadTagsFilterAction,
  LoadTimeFilterAction,
} from '#/store/games';
import { searchGameTypes } from '#/store/search_game_types';
import { together } from '#/store/together';
import { openGame } from '#/ui/game_show/open_game';

/**
 * Each status has its own flag in the state, and searchGameTypes names the flag that belongs to
 * it. ALL is left out because it stands for the absence of a status. With the flags of OWN and
 * WISHLIST on, the result is these two, in the order of SearchGameType.
 */
const selectedSearchTypes = (games: BoardGamesState): SearchGameType[] =>
  SearchGameType.filter(type => type !== 'ALL' && games[searchGameTypes[type].filter]);

/** The collection with its search, filters and order, for the list and for the filters' own sheet. */
export const GameContainerViewModel = {
  // The games are null until they have been read, so a caller must tell that from an empty list.
  // The search field is narrowed to two values: whatever is stored other than DESIGNER reads as
  // NAME.
  select: ({ games, preferences, tags }: AppState) => ({
    gamesListLayout: preferences.gamesListLayout,
    games: games.games,
    /** The field that the search uses. */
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

  reads: [updateGames, updateAllTags],

  operations(app: App) {
    const { store } = app;
    // Reads the state at the moment of the call. The toggles depend on this, as they work out the
    // new value from the current one.
    const settings = () => store.getState().games;

    return {
      /** For a game that was looked for in vain. It may be there already, behind a filter. */
      createGame: oneAtATime(async (name: string) => openGame(app, await createGame(app, name))),

      changeFilterField(field: GameFieldsType): void {
        store.dispatch(LoadFilterGameFieldsTypeAction(field));
      },

      changeOrderField(field: GameFieldsType): void {
        store.dispatch(LoadOrderGameFieldsTypeAction(field));
      },

      changeOrderAsc(asc: boolean): void {
        store.dispatch(LoadOrderAscGameAction(asc));
      },

      /** Without any status the whole collection shows. */
      toggleSearchType(type: SearchGameType): void {
        if (type !== 'ALL') {
          const { filter, search } = searchGameTypes[type];
          // Each status has an action of its own, so the other chosen statuses are not named here
          // and several can be on together.
          store.dispatch(search(!settings()[filter]));
        }
        // This has to come after the dispatch above and has to read the settings again. If OWN was
        // the only status and is tapped, its flag is now off, the list of statuses is empty and
        // ALL takes over. With settings taken before the dispatch, OWN would still count and
        // nothing would be chosen.
        if (type === 'ALL' || selectedSearchTypes(settings()).length === 0) {
          store.dispatch(searchGameTypes.ALL.search(true));
        }
      },

      toggleShowExpansion(): void {
        store.dispatch(LoadShowExpansionFilterAction(!settings().showExpansion));
      },

      changePlayersFilter(players: number): void {
        store.dispatch(LoadNumberOfPlayersFilterAction(players));
      },

      changeTimeFilter(minutes: number): void {
        store.dispatch(LoadTimeFilterAction(minutes));
      },

      changeAgeFilter(years: number): void {
        store.dispatch(LoadAgeFilterAction(years));
      },

      changeTags(tags: readonly string[]): void {
        store.dispatch(LoadTagsFilterAction(tags));
      },

      /** Takes back whatever narrows the collection. */
      showAllGames(): void {
        // All three changes go out in one dispatch. Expansions are set to true and not toggled, so
        // calling this twice does no harm.
        store.dispatch(
          together(
            searchGameTypes.ALL.search(true),
            LoadShowExpansionFilterAction(true),
            ClearLimitsOfGamesAction(),
          ),
        );
      },
    };
  },
};

/**
 * State and operations in one object, as activeFilters() takes them.
 */
export type GamesModel = ReturnType<typeof GameContainerViewModel.select> &
  ReturnType<typeof GameContainerViewModel.operations>;
