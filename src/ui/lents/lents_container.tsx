import { Box } from '@mui/material';
import { useCallback, useLayoutEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { LentState } from '#/models/lent_state';
import { LentItem } from '#/ui/lents/lent_item';
import { LentsContainerViewModel } from '#/ui/lents/viewmodels/lents_container_view_model';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { Loading } from '#/ui/widgets/loading';
import { LongList } from '#/ui/widgets/long_list';
import { Message } from '#/ui/widgets/message';
import { Search } from '#/ui/widgets/search';
import { SearchBGGController } from '#/ui/widgets/search_controller';

/** The games that others have at the moment. A tap takes one back. */
export function LentsContainer() {
  const app = useApp();
  const { texts } = app;
  const { lents, filteredLents, loading, filterByText, deleteLent } =
    useViewModel(LentsContainerViewModel);
  const [searchController] = useState(() => new SearchBGGController());

  // When a game is back, what is searched for stays.
  useLayoutEffect(() => {
    if (searchController.text !== '') filterByText(searchController.text);
  }, [lents, filterByText, searchController]);

  const endLoan = useCallback(
    async (lent: LentState) => {
      if (await askToDelete(app, 'delete', 'delete_games_lent_msg')) await deleteLent(lent);
    },
    [app, deleteLent],
  );

  return (
    <Box sx={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
      {lents.length > 0 && (
        <Box sx={{ px: 2, width: '100%', maxWidth: 720, mx: 'auto' }}>
          <Search searchController={searchController} onSearch={filterByText} />
        </Box>
      )}
      <Box sx={{ flex: 1, minHeight: 0, overflow: 'auto' }}>
        {loading && <Loading />}
        {!loading && filteredLents.length === 0 && (
          <Message
            message={texts.text(lents.length > 0 ? 'no_lent_found_msg' : 'games_lent_empty')}
          />
        )}
        {!loading && filteredLents.length > 0 && (
          <Box sx={{ maxWidth: 720, mx: 'auto', py: 0.5 }}>
            <LongList items={filteredLents} rowHeight={76} rowKey={({ id }) => id}>
              {lent => <LentItem lent={lent} onTap={endLoan} />}
            </LongList>
          </Box>
        )}
      </Box>
    </Box>
  );
}
