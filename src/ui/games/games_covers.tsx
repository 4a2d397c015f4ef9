import { useCallback, useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import type { GameState, StoredGame } from '#/models/game_state';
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
  const inDrawnShape = useDrawnShapes();
  const draw = useCallback(
    (game: StoredGame) => <GameItem game={inDrawnShape(game, true)} order={order} onTap={onTap} />,
    [order, onTap, inDrawnShape],
  );
  return (
    <div className={css.covers}>
      <LongList
        items={useDrawnLater(games)}
        columns={columns}
        gap={GAP}
        rowHeight={game => cardHeight(inDrawnShape(game), width)}
        rowKey={({ id }) => id}
      >
        {draw}
      </LongList>
    </div>
  );
}

type Shape = Pick<GameState, 'urlThumb' | 'widthImage' | 'heightImage'>;

/**
 * The sizes of new covers become known while somebody may look at them. As long as the shelf is in sight,
 * those that were drawn keep their shape, so that nothing moves.
 */
function useDrawnShapes() {
  const { visibility } = useApp();
  const [drawn] = useState(() => new Map<number, Shape>());
  useEffect(
    () => visibility.subscribe(() => visibility.isCovered && drawn.clear()),
    [visibility, drawn],
  );
  return useCallback(
    (game: StoredGame, isDrawn = false): StoredGame => {
      const { urlThumb, widthImage, heightImage } = game;
      const shape = drawn.get(game.id);
      if (shape?.urlThumb === urlThumb) return { ...game, ...shape };
      if (isDrawn) drawn.set(game.id, { urlThumb, widthImage, heightImage });
      return game;
    },
    [drawn],
  );
}
