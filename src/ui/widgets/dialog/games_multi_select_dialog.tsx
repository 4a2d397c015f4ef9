import { Box } from '@mui/material';
import { useMemo, useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { showSnackbar } from '#/app/feedback';
import type { StoredGame } from '#/models/game_state';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { GameDialogItem } from '#/ui/widgets/dialog/game_dialog_item';
import { GameFinderSheet } from '#/ui/widgets/dialog/game_finder_sheet';
import { useGameFinder } from '#/ui/widgets/dialog/use_game_finder';
import { findGames } from '#/ui/widgets/dialog/viewmodels/find_games';
import { byName } from '#/ui/widgets/dialog/viewmodels/named_items';

type Props = {
  close: Close<readonly StoredGame[]>;
  selectedIds?: readonly number[];
  /** How many games can be ticked; 0 for any number. */
  max?: number;
  /** Games that the log lacks are looked for on BGG. */
  searchInBGG?: boolean;
  /** Called with all ticked games, by name, after every change. */
  onChanged?: (games: readonly StoredGame[]) => void;
};

/**
 * Chooses any number of games. Those who wait for the user to be done take its result: the games in
 * the order in which they were ticked, or null when the user goes back.
 */
export function GamesMultiSelectDialog({
  close,
  selectedIds = [],
  max = 0,
  searchInBGG = false,
  onChanged,
}: Props) {
  const app = useApp();
  const { texts } = app;
  const [selected, setSelected] = useState<readonly StoredGame[]>([]);
  const [onlySelected, setOnlySelected] = useState(false);

  const title = texts.replaceSomeText(max > 0 ? 'items_selected_of_max' : 'items_selected', {
    '%%games%%': selected.length,
    '%%max%%': max,
  });
  const isSelected = (game: StoredGame) => selected.some(({ id }) => id === game.id);
  const toggle = (game: StoredGame) => {
    const wasSelected = isSelected(game);
    if (!wasSelected && max > 0 && selected.length >= max) return showSnackbar(app, title);
    const changed = wasSelected ? selected.filter(({ id }) => id !== game.id) : [...selected, game];
    setSelected(changed);
    onChanged?.(changed.toSorted(byName));
  };

  const finder = useGameFinder({
    searchInBGG,
    onLoaded: games => setSelected(games.filter(({ id }) => selectedIds.includes(id))),
    onAdded: game => {
      toggle(game);
      void finder.startAgain();
    },
  });
  const found = useMemo(() => findGames(finder.games, finder.text), [finder.games, finder.text]);
  const showsSelected = onlySelected && finder.text === '';
  return (
    <GameFinderSheet
      title={title}
      finder={finder}
      searchActions={[
        {
          icon: 'checklist',
          label: texts.text('only_selected'),
          marked: showsSelected,
          onPressed: () => {
            finder.searchController.clear();
            setOnlySelected(!showsSelected);
          },
        },
      ]}
      games={showsSelected ? selected : found}
      row={game => (
        <GameDialogItem game={game} selected={isSelected(game)} onTap={() => toggle(game)} />
      )}
      isSelected={hit => selected.some(({ bggId }) => bggId === hit.id)}
    >
      <Box sx={{ display: 'grid', p: 1 }}>
        <ActionButtonDialog selected text={texts.text('ok')} onPressed={() => close(selected)} />
      </Box>
    </GameFinderSheet>
  );
}
