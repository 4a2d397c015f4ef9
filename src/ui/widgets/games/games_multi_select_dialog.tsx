/*
 * Joins the finder, which searches and adds games, with a selection that starts from the given ids
 * and is confirmed by the bar below. Both taps on a row and games newly added from the finder go
 * through tap, so the maximum holds for either. The list shows the matches of the search or, on
 * request, only what is ticked.
 */
import { useMemo } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { showSnackbar } from '#/app/feedback';
import { byTitle } from '#/extensions/list';
import type { StoredGame } from '#/models/game_state';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { useSelection } from '#/ui/widgets/dialog/use_selection';
import { GameDialogItem } from '#/ui/widgets/games/game_dialog_item';
import { GameFinderSheet } from '#/ui/widgets/games/game_finder_sheet';
import { useGameFinder } from '#/ui/widgets/games/use_game_finder';
import { findGames } from '#/ui/widgets/games/viewmodels/find_games';
import { useOnlySelected } from '#/ui/widgets/lists/use_only_selected';

type Props = {
  close: Close<readonly StoredGame[]>;
  selectedIds?: readonly number[];
  /** How many games can be ticked; 0 for any number. */
  max?: number;
  /** Games that the log lacks are looked for on BGG. */
  searchInBGG?: boolean;
};

/** Chooses any number of games. Its result is all of them, by name, or null when nothing has changed. */
export function GamesMultiSelectDialog({
  close,
  selectedIds = [],
  max = 0,
  searchInBGG = false,
}: Props) {
  const app = useApp();
  const { texts } = app;
  const finder = useGameFinder({
    searchInBGG,
    selectedIds,
    // Uses isSelected and tap, which are declared further down, so it may run only after the
    // render is through.
    onAdded: game => {
      // Since tap toggles, a game that is already ticked would lose its tick here.
      if (!isSelected(game)) tap(game);
      finder.searchController.clear();
    },
  });
  // Ids without a game in the finder's list drop out, so this is empty as long as that list is.
  const before = useMemo(
    () => finder.games.filter(({ id }) => selectedIds.includes(id)),
    [finder.games, selectedIds],
  );
  const { selected, isSelected, toggle, confirm } = useSelection(close, byTitle, before);

  const title = texts.replaceSomeText(max > 0 ? 'items_selected_of_max' : 'items_selected', {
    '%%games%%': selected.length,
    '%%max%%': max,
  });
  const tap = (game: StoredGame) => {
    // A full selection blocks only further ticks. With max 3 and 3 ticked, a fourth game brings up
    // the count as a message, while a ticked one can still be unticked.
    const isFull = max > 0 && selected.length >= max;
    if (isFull && !isSelected(game)) showSnackbar(app, title);
    else toggle(game);
  };

  const found = useMemo(() => findGames(finder.games, finder.text), [finder.games, finder.text]);
  const { showsSelected, showSelected } = useOnlySelected(finder.searchController, finder.text);
  return (
    <GameFinderSheet
      title={title}
      finder={finder}
      searchActions={[showSelected]}
      games={showsSelected ? selected : found}
      row={game => (
        <GameDialogItem game={game} selected={isSelected(game)} onTap={() => tap(game)} />
      )}
      isSelected={hit => selected.some(({ bggId }) => bggId === hit.id)}
    >
      <OkBar isAdding={finder.isAdding} onPressed={confirm} />
    </GameFinderSheet>
  );
}
