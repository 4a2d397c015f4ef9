/*
 * Lets the user pick one player from a searchable grid, or add one who is missing. The view model
 * delivers a flat list, already filtered by the search, and inRows cuts it into rows because
 * LongList works row by row. A tap on a cell closes the dialog with that player, and so does a
 * finished addition.
 */
import { Box, ButtonBase, Typography } from '@mui/material';
import { useMemo, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import { PlayerAvatar } from '#/ui/widgets/avatars';
import { OfferedList } from '#/ui/widgets/dialog/offered_list';
import { PlayerDialog } from '#/ui/widgets/dialog/player_dialog';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useLoad } from '#/ui/widgets/dialog/use_load';
import { PlayersDialogViewModel } from '#/ui/widgets/dialog/viewmodels/players_dialog_view_model';
import { Icon } from '#/ui/widgets/icon';
import { LongList } from '#/ui/widgets/long_list';
import { Search } from '#/ui/widgets/search';
import { SearchBGGController } from '#/ui/widgets/search_controller';

/**
 * Used both to cut the list and to lay out the grid, so the two cannot drift apart.
 */
const columns = 3;

/** Chooses one player, who is its result; it is null when the user goes back. */
export function PlayersDialog({ close }: { close: Close<PlayerState> }) {
  const { navigator, texts } = useApp();
  const { items, load, filter, create } = useViewModel(PlayersDialogViewModel);
  // Created once per opening; a new controller on each render would lose the typed text.
  const [searchController] = useState(() => new SearchBGGController());
  const loaded = useLoad(load);
  // Cut again only when the list changes, not on every render.
  const rows = useMemo(() => inRows(items), [items]);
  const add = async () => {
    const name = searchController.text.trim();
    const player = await navigator.push(PlayerDialog, { name });
    // Whoever leaves the inner dialog comes back to this one and nothing is stored. Otherwise the
    // result is the player that create returns, so it has to finish before closing.
    if (player) close(await create(player));
  };
  return (
    <ScaffoldDialog
      label={texts.text('players')}
      badge={<Icon name={ResIcons.players} size={56} />}
      actions={[{ text: 'cancel' }]}
    >
      {/* As high as it can be from the start: it would jump about while the user types. */}
      <Box
        sx={{
          display: 'flex',
          flexDirection: 'column',
          height: 'min(480px, 100vh - 240px)',
          // Room for the frame around the field that has the focus.
          p: '2px',
        }}
      >
        <Search
          searchController={searchController}
          onSearch={filter}
          actions={[{ icon: 'person_add', label: texts.text('new_player'), onPressed: add }]}
        />
        <OfferedList
          of="players"
          loaded={loaded}
          items={items}
          searchController={searchController}
          onAdd={add}
        >
          <LongList items={rows} rowHeight={92} rowKey={row => row[0]?.id ?? 0}>
            {row => (
              <Box sx={{ display: 'grid', gridTemplateColumns: `repeat(${columns}, 1fr)` }}>
                {row.map(player => (
                  <Cell key={player.id} player={player} onTap={() => close(player)} />
                ))}
              </Box>
            )}
          </LongList>
        </OfferedList>
      </Box>
    </ScaffoldDialog>
  );
}

/**
 * The last row may be shorter: 7 players give 3 rows, cut at 0 to 3, 3 to 6 and 6 to 9, with 3, 3
 * and 1 players. No players give no rows, so a row is never empty and its first player can serve
 * as its key.
 */
const inRows = (players: readonly PlayerState[]): PlayerState[][] =>
  Array.from({ length: Math.ceil(players.length / columns) }, (_, row) =>
    players.slice(row * columns, (row + 1) * columns),
  );

/**
 * The height has to match the rowHeight given to LongList above: change both together. The minimum
 * width of 0 lets a long name be cut off instead of widening its column.
 */
const Cell = ({ player, onTap }: { player: PlayerState; onTap: () => void }) => (
  <ButtonBase
    onClick={onTap}
    sx={{ flexDirection: 'column', gap: 0.5, minWidth: 0, height: 92, px: 0.5, borderRadius: 2 }}
  >
    <PlayerAvatar player={player} size={48} />
    <Typography variant="normal" noWrap sx={{ maxWidth: '100%' }}>
      {noInfoIfIsEmpty(useTexts(), player.name)}
    </Typography>
  </ButtonBase>
);
