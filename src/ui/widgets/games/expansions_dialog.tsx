/*
 * Loads the expansions of one game into local state and lets the user search them and pick one.
 * The list goes from the view model through the state setter into SearchedList, and the matches
 * that come back are split by id into the games of the collection and the others. A tap in either
 * group hands the game straight to close, so there is no separate step to confirm.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { GameState } from '#/models/game_state';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Message } from '#/ui/widgets/frames/message';
import { GameDialogItem } from '#/ui/widgets/games/game_dialog_item';
import { ExpansionsDialogViewModel } from '#/ui/widgets/games/viewmodels/expansions_dialog_view_model';
import { findGames } from '#/ui/widgets/games/viewmodels/find_games';
import { ListHeading } from '#/ui/widgets/lists/list_heading';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';

/**
 * Chooses an expansion of the game with this BGG id. The expansion is its result, without an id of
 * its own unless it is in the collection; the result is null when the user goes back.
 */
export function ExpansionsDialog({ close, bggId }: { close: Close<GameState>; bggId: number }) {
  const texts = useTexts();
  const { loadExpansions } = useViewModel(ExpansionsDialogViewModel);
  // Null stands for not loaded yet and is what Loaded is told about. An empty array already counts
  // as loaded, so it must not be the start value.
  const [expansions, setExpansions] = useState<readonly GameState[] | null>(null);
  return (
    <SideSheet title={texts.text('expansions')}>
      <Loaded isLoaded={expansions !== null} load={() => loadExpansions(bggId, setExpansions)}>
        <SearchedList
          items={expansions}
          find={findGames}
          nothing={text => (
            <Message message={texts.text(text ? 'no_expansion_found_msg' : 'no_expansions_msg')} />
          )}
        >
          {found => (
            <>
              <Group
                title="in_my_collecction"
                games={found.filter(({ id }) => id !== null)}
                onSelected={close}
              />
              <Group
                title="others"
                games={found.filter(({ id }) => id === null)}
                onSelected={close}
              />
            </>
          )}
        </SearchedList>
      </Loaded>
    </SideSheet>
  );
}

type GroupProps = {
  title: TextKey;
  games: readonly GameState[];
  onSelected: (game: GameState) => void;
};

/**
 * The two filters on id exclude each other, so a match stands in exactly one group and keeps the
 * order in which the search returned it.
 */
function Group({ title, games, onSelected }: GroupProps) {
  const texts = useTexts();
  // Without games the heading goes too: if each match has an id, the group of the others leaves no
  // trace.
  if (games.length === 0) return null;
  return (
    <>
      <ListHeading text={texts.text(title)} />
      <LongList items={games} rowHeight={64} rowKey={({ bggId }) => bggId ?? 0}>
        {game => <GameDialogItem game={game} onTap={() => onSelected(game)} />}
      </LongList>
    </>
  );
}
