import { useCallback } from 'react';
import type { GameState } from '#/models/game_state';
import { cardHeight, GameItem } from '#/ui/games/game_item';
import css from '#/ui/games/games_covers.module.css';
import { type GamesProps, useDrawnLater } from '#/ui/games/games_rows';
import { LongList } from '#/ui/widgets/lists/long_list';
import { useColumns } from '#/ui/widgets/lists/use_columns';

const GAP = 12;
const MARGIN = 16;

/** Every cover in its own shape, side by side like boxes on a shelf. */
export function GamesCovers({ games, order, onTap }: GamesProps) {
  const columns = useColumns();
  const width = (window.innerWidth - 2 * MARGIN + GAP) / columns - GAP;
  const draw = useCallback(
    (game: GameState) => <GameItem game={game} order={order} onTap={onTap} />,
    [order, onTap],
  );
  return (
    <div className={css.covers}>
      <LongList
        items={useDrawnLater(games)}
        columns={columns}
        gap={GAP}
        rowHeight={game => cardHeight(game, width)}
        rowKey={({ id }) => id}
      >
        {draw}
      </LongList>
    </div>
  );
}
