import { Box, useMediaQuery } from '@mui/material';
import { useCallback, useLayoutEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { PlayerState } from '#/models/player_state';
import { ResDimensions } from '#/res/res_dimensions';
import { openPlayer } from '#/ui/player_show/open_player';
import { addPlayer } from '#/ui/players/add_player';
import { PlayerItem, playerItemHeight } from '#/ui/players/player_item';
import { PlayersContainerViewModel } from '#/ui/players/viewmodels/players_container_view_model';
import { OfferedList } from '#/ui/widgets/dialog/offered_list';
import { LongList } from '#/ui/widgets/long_list';
import { Search } from '#/ui/widgets/search';
import { SearchBGGController } from '#/ui/widgets/search_controller';

/** Everybody who ever sat at the table. */
export function PlayersContainer() {
  const app = useApp();
  const { texts } = app;
  const model = useViewModel(PlayersContainerViewModel);
  const { players, filteredPlayers, loading, playersSort, filter, toggleOrder } = model;
  const [searchController] = useState(() => new SearchBGGController());
  const isTablet = useMediaQuery(ResDimensions.tablet);
  const isLandscape = useMediaQuery('(orientation: landscape)');
  const draw = useCallback(
    (player: PlayerState) => <PlayerItem player={player} onTap={() => openPlayer(app, player)} />,
    [app],
  );

  // The players are read again for many reasons; what is searched for and the order stay.
  useLayoutEffect(() => filter(searchController.text), [players, filter, searchController]);

  return (
    <Box sx={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
      <Box sx={{ pl: 2, pr: 0.5 }}>
        <Search
          searchController={searchController}
          onSearch={filter}
          actions={[
            {
              icon: playersSort === 'NAME' ? 'format_list_numbered' : 'sort_by_alpha',
              label: texts.text(playersSort === 'NAME' ? 'sort_by_plays' : 'sort_by_name'),
              onPressed: () => toggleOrder(searchController.text),
            },
          ]}
        />
      </Box>
      <OfferedList
        of="players"
        loaded={!loading}
        items={filteredPlayers}
        searchController={searchController}
        onAdd={() => addPlayer(app, searchController.text.trim())}
      >
        {/* The button over the page does not cover the last row. */}
        <Box sx={{ px: 1, pt: 0.5, pb: 11 }}>
          <LongList
            items={filteredPlayers}
            columns={isTablet ? (isLandscape ? 6 : 4) : 3}
            rowHeight={playerItemHeight}
            rowKey={({ id }) => id}
          >
            {draw}
          </LongList>
        </Box>
      </OfferedList>
    </Box>
  );
}
