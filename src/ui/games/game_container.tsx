/*
 * Joins the collection in the view model with the search text and hands both to SearchedList,
 * which passes the games it found to the rows or the covers. The filters are derived from the
 * model at each render and serve three purposes: the mark on the filter button, the removable
 * filters, and a part of the order key. The search text lives in gamesSearch outside of the
 * component, so openGames can empty it too.
 */
import { useCallback } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { findByName } from '#/extensions/find_by_name';
import { findByPeople } from '#/lists/game_list';
import type { GameState } from '#/models/game_state';
import { openGame } from '#/ui/game_show/open_game';
import { FilterMyGamesDialog } from '#/ui/games/filter_my_games_dialog';
import { GamesCovers } from '#/ui/games/games_covers';
import { GamesRows } from '#/ui/games/games_rows';
import { NoGames } from '#/ui/games/no_games';
import { gamesSearch } from '#/ui/games/open_games';
import { activeFilters } from '#/ui/games/viewmodels/active_filters';
import { GameContainerViewModel } from '#/ui/games/viewmodels/game_container_view_model';
import { ActiveFilters } from '#/ui/widgets/lists/active_filters';
import { SearchedList } from '#/ui/widgets/lists/searched_list';

/** The collection, as covers or as a list. */
export function GameContainer() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(GameContainerViewModel);
  // The games can be missing, and then games?.length !== 0 holds and isNarrowed is true. Only an
  // empty list without a narrowing filter and with expansions shown counts as a collection without
  // games.
  const { games, order, orderAsc } = model;
  const filters = activeFilters(texts, model);
  // Shown expansions are in the list of filters too, but do not narrow it, so they alone leave the
  // filter button unmarked.
  const isFiltered = filters.some(({ narrows }) => narrows);
  // Keeps its identity between renders, as rows and covers build their draw function from it and
  // would otherwise get a new one each time.
  const open = useCallback((game: GameState) => void openGame(app, game), [app]);

  const isNarrowed = games?.length !== 0 || isFiltered || !model.showExpansion;
  const isByPeople = model.filter === 'DESIGNER';
  const Games = model.gamesListLayout === 'LIST' ? GamesRows : GamesCovers;
  return (
    <SearchedList
      items={games}
      find={isByPeople ? findByPeople : findByName}
      order={[order, orderAsc, ...filters.map(({ text }) => text)].join()}
      nothing={text => (
        <NoGames
          isNarrowed={isNarrowed}
          name={isByPeople ? '' : text}
          onCreate={model.createGame}
          // The game that was looked for is most likely there, behind a filter that was forgotten.
          onShowAll={() => {
            // The search text is held by gamesSearch and not by the model, so it is emptied in a
            // step of its own.
            model.showAllGames();
            gamesSearch.clear();
          }}
        />
      )}
      searchController={gamesSearch}
      hintText={texts.text(isByPeople ? 'by_designer' : 'by_name')}
      actions={[
        {
          icon: 'filter_list',
          label: texts.text('filter'),
          marked: isFiltered,
          onPressed: () =>
            navigator.push(FilterMyGamesDialog, { onClearSearch: () => gamesSearch.clear() }),
        },
      ]}
      filters={isNarrowed && <ActiveFilters filters={filters} />}
      count={found => texts.replaceText('count_games', '0', found)}
      wide
    >
      {found => <Games games={found} order={order} onTap={open} />}
    </SearchedList>
  );
}
