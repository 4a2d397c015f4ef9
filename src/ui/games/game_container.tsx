import { Box } from '@mui/material';
import { useCallback, useDeferredValue, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { GameState, StoredGame } from '#/models/game_state';
import { openGame } from '#/ui/game_show/open_game';
import { ActiveFilters } from '#/ui/games/active_filters';
import { GamesCovers } from '#/ui/games/games_covers';
import { GamesRows } from '#/ui/games/games_rows';
import { GamesSearch } from '#/ui/games/games_search';
import { NoGames } from '#/ui/games/no_games';
import { activeFilters } from '#/ui/games/viewmodels/active_filters';
import { GameContainerViewModel } from '#/ui/games/viewmodels/game_container_view_model';
import { glideToTop } from '#/ui/widgets/glide';
import { Icon } from '#/ui/widgets/icon';
import { LabelTransition } from '#/ui/widgets/label_transition';
import { Loading } from '#/ui/widgets/loading';
import { SearchBGGController } from '#/ui/widgets/search_controller';

const none: readonly StoredGame[] = [];

/** The collection, as covers or as a list. */
export function GameContainer() {
  const app = useApp();
  const { texts } = app;
  const model = useViewModel(GameContainerViewModel);
  const { games, filteredGames, order, orderAsc, filterByText } = model;
  const [searchController] = useState(() => new SearchBGGController());
  const box = useRef<HTMLDivElement>(null);
  const filters = activeFilters(texts, model);
  const isFiltered = filters.some(({ narrows }) => narrows);

  // The collection is read again for many reasons; what is searched for stays.
  useLayoutEffect(() => {
    if (searchController.text !== '') filterByText(searchController.text);
  }, [games, filterByText, searchController]);

  // Another selection, or another order, starts at its top.
  const selection = [order, orderAsc, ...filters.map(({ text }) => text)].join();
  useEffect(() => void box.current?.scrollTo(0, 0), [selection]);

  const open = useCallback((game: GameState) => void openGame(app, game), [app]);

  // A tap on the section and each typed letter are answered before the covers are drawn.
  const drawnGames = useDeferredValue(filteredGames, none);
  const isEmpty = filteredGames.length === 0;
  const isNarrowed = games.length > 0 || isFiltered || !model.showExpansion;
  const Games = model.gamesListLayout === 'LIST' ? GamesRows : GamesCovers;
  return (
    <Box sx={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
      <GamesSearch
        model={model}
        controller={searchController}
        isFiltered={isFiltered}
        onSearch={text => {
          filterByText(text);
          box.current?.scrollTo(0, 0);
        }}
      />
      {isNarrowed && <ActiveFilters filters={filters} />}
      <Box ref={box} sx={{ flex: 1, minHeight: 0, overflow: 'auto' }}>
        {model.loading && <Loading />}
        {!model.loading && isEmpty && (
          <NoGames
            isNarrowed={isNarrowed}
            onShowAll={() => {
              searchController.clear();
              void model.showAllGames();
            }}
          />
        )}
        {!model.loading && !isEmpty && (
          // The button over the page does not cover the last row.
          <Box sx={{ pt: 0.5, pb: 11 }}>
            <Games games={drawnGames} order={order} onTap={open} />
          </Box>
        )}
      </Box>
      {!model.loading && !isEmpty && (
        // Beside the button over the page.
        <Box sx={{ mr: '72px' }}>
          <LabelTransition onTap={() => box.current && glideToTop(box.current)}>
            <Icon name="arrow_upward" size={18} />
            {texts.replaceText('count_games', '0', filteredGames.length)}
          </LabelTransition>
        </Box>
      )}
    </Box>
  );
}
