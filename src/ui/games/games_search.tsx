/*
 * Draws the search field with a button for the filters and, while there is a text, one to clear
 * it. The text lives in the controller, which the field, the clear button and the filter dialog
 * share; onSearch tells the owner what to look for.
 */
import { Box } from '@mui/material';
import { useSyncExternalStore } from 'react';
import { useApp } from '#/app/app';
import { FilterMyGamesDialog } from '#/ui/games/filter_my_games_dialog';
import type { GamesModel } from '#/ui/games/viewmodels/game_container_view_model';
import { Search, type SearchAction } from '#/ui/widgets/search';
import type { SearchBGGController } from '#/ui/widgets/search_controller';

type Props = {
  model: GamesModel;
  controller: SearchBGGController;
  isFiltered: boolean;
  onSearch: (text: string) => void;
};

/** Looks for games by a text, and leads to the filters and the order. */
export function GamesSearch({ model, controller, isFiltered, onSearch }: Props) {
  const { navigator, texts } = useApp();
  // The snapshot is a boolean, so typing renders this component anew only when the text starts or
  // ends: from "a" to "az" it stays true.
  const isSearching = useSyncExternalStore(controller.subscribe, () => controller.text !== '');
  const clearSearch = () => {
    controller.clear();
    // The owner is told of the empty text as well, so that its search ends together with the text
    // in the field.
    onSearch('');
  };
  const clear: SearchAction = {
    icon: 'close',
    label: texts.text('clear_search'),
    onPressed: clearSearch,
  };
  const filter: SearchAction = {
    icon: 'filter_list',
    label: texts.text('filter'),
    marked: isFiltered,
    onPressed: () =>
      navigator.push(FilterMyGamesDialog, { onClearSearch: () => controller.clear() }),
  };
  return (
    <Box sx={{ pl: 2, pr: 0.5 }}>
      <Search
        searchController={controller}
        hintText={texts.text(model.filter === 'DESIGNER' ? 'by_designer' : 'by_name')}
        onSearch={onSearch}
        actions={isSearching ? [clear, filter] : [filter]}
      />
    </Box>
  );
}
