import { Box, Button } from '@mui/material';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import { BoardGameSearchItem } from '#/ui/explore/board_game_search_item';
import {
  nothingAsked,
  SearchContainerViewModel,
} from '#/ui/explore/viewmodels/search_container_view_model';
import { LongList } from '#/ui/widgets/long_list';
import { Message } from '#/ui/widgets/message';
import { ScrollBox } from '#/ui/widgets/scroll_box';
import { Search } from '#/ui/widgets/search';
import { SearchBGGController } from '#/ui/widgets/search_controller';
import { ToTopLabel } from '#/ui/widgets/to_top_label';

/** Finds any game on BGG by its name. */
export function SearchContainer() {
  const { texts } = useApp();
  const model = useViewModel(SearchContainerViewModel);
  const { loading, searchRef, searchItems } = model;
  const [searchController] = useState(() => new SearchBGGController());
  const [message, setMessage] = useState(nothingAsked);
  const list = useRef<HTMLDivElement>(null);

  // What was found last time is gone.
  useEffect(() => void searchItems(), [searchItems]);

  const search = async (text: string) => {
    const answer = await searchItems(text);
    if (answer) setMessage(answer);
  };
  return (
    <Box sx={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
      <Box sx={{ px: 2, width: '100%', maxWidth: 720, mx: 'auto' }}>
        <Search
          searchController={searchController}
          hintText={texts.text('by_name')}
          minLengthText={3}
          onSearch={search}
        />
      </Box>
      <ScrollBox ref={list} loaded={!loading}>
        {searchRef.length > 0 && <Hits model={model} />}
        {searchRef.length === 0 && (
          <Message message={texts.text(message.text)}>
            {message.failed && (
              <Button
                variant="outlined"
                onClick={() => search(searchController.text)}
                sx={{ minHeight: 48 }}
              >
                {texts.text('try_again')}
              </Button>
            )}
          </Message>
        )}
      </ScrollBox>
      {!loading && searchRef.length > 0 && (
        <ToTopLabel list={list}>
          {texts.replaceText('count_games', '0', searchRef.length)}
        </ToTopLabel>
      )}
    </Box>
  );
}

type Model = ReturnType<typeof SearchContainerViewModel.select> &
  ReturnType<typeof SearchContainerViewModel.operations>;

function Hits({ model }: { model: Model }) {
  const app = useApp();
  const { search, searchRef, bggIdGamesInCollection, loadDetails, openGame } = model;
  const [opening, setOpening] = useState<number | null>(null);
  const detailsOf = useMemo(() => new Map(search.map(game => [game.id, game])), [search]);
  const statusesOf = useMemo(
    () => new Map(bggIdGamesInCollection.map(({ first, second }) => [first, second])),
    [bggIdGamesInCollection],
  );
  useEffect(() => void loadDetails(searchRef), [searchRef, loadDetails]);

  const open = useCallback(
    async ({ id }: BoardGameRef) => {
      setOpening(id);
      try {
        if (!(await openGame(id))) {
          showSnackbar(app, app.texts.text('bgg_no_answer'), { error: true });
        }
      } finally {
        setOpening(null);
      }
    },
    [app, openGame],
  );

  return (
    // The number of games does not cover the last row.
    <Box inert={opening !== null} sx={{ maxWidth: 720, mx: 'auto', pt: 0.5, pb: 8 }}>
      <LongList items={searchRef} rowHeight={86} rowKey={({ id }) => id}>
        {hit => (
          <BoardGameSearchItem
            hit={hit}
            details={detailsOf.get(hit.id)}
            statuses={statusesOf.get(hit.id) ?? []}
            opening={opening === hit.id}
            onTap={open}
          />
        )}
      </LongList>
    </Box>
  );
}
