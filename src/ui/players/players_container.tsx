/*
 * Shows the players as a grid that can be searched and sorted. The view model gives the players
 * and the chosen order from the store; they are sorted here, narrowed by SearchedList and drawn in
 * rows by LongList. A tap opens the player, and a search without a result offers to add somebody
 * under the searched name.
 */
import { useCallback, useMemo } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { findByName } from '#/extensions/find_by_name';
import type { PlayerState } from '#/models/player_state';
import { openPlayer } from '#/ui/player_show/open_player';
import { addPlayer } from '#/ui/players/add_player';
import { PlayerItem, playerItemHeight } from '#/ui/players/player_item';
import css from '#/ui/players/players_container.module.css';
import { PlayersContainerViewModel } from '#/ui/players/viewmodels/players_container_view_model';
import { OfferToAdd } from '#/ui/widgets/dialog/offer_to_add';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';
import { useColumns } from '#/ui/widgets/lists/use_columns';
import { playerOrders } from '#/ui/widgets/players/viewmodels/player_orders';

/** Everybody who ever sat at the table. */
export function PlayersContainer() {
  const app = useApp();
  const { texts } = app;
  const model = useViewModel(PlayersContainerViewModel);
  const { players, playersSort, toggleOrder } = model;
  // Until the players are read this stays undefined rather than an empty list. toSorted makes a
  // copy, so the array in the store keeps its order.
  const sorted = useMemo(
    () => players?.toSorted(playerOrders[playersSort]),
    [players, playersSort],
  );
  const columns = useColumns(3, 4, 6);
  // Kept the same between renders, so that a new function is no reason to draw the rows again.
  const draw = useCallback(
    (player: PlayerState) => <PlayerItem player={player} onTap={() => openPlayer(app, player)} />,
    [app],
  );

  // The button shows the order that a tap leads to, not the current one: under NAME it offers to
  // sort by plays.
  return (
    <SearchedList
      items={sorted}
      find={findByName}
      order={playersSort}
      nothing={name => <OfferToAdd of="players" name={name} onAdd={() => addPlayer(app, name)} />}
      wide
      actions={[
        {
          icon: playersSort === 'NAME' ? 'format_list_numbered' : 'sort_by_alpha',
          label: texts.text(playersSort === 'NAME' ? 'sort_by_plays' : 'sort_by_name'),
          onPressed: toggleOrder,
        },
      ]}
    >
      {found => (
        <div className={css.players}>
          <LongList
            items={found}
            columns={columns}
            rowHeight={playerItemHeight}
            rowKey={({ id }) => id}
          >
            {draw}
          </LongList>
        </div>
      )}
    </SearchedList>
  );
}
