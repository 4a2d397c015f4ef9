import { useCallback, useEffect, useMemo, useState } from 'react';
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
  const drawn = useDrawnShapes();
  const items = useMemo(
    () =>
      games.map(game => {
        const shape = drawn.get(keyOf(game));
        const isSame = !shape || shape.widthImage === game.widthImage;
        return isSame ? game : { ...game, ...shape };
      }),
    [games, drawn],
  );
  const draw = useCallback(
    (game: StoredGame) => {
      drawn.set(keyOf(game), { widthImage: game.widthImage, heightImage: game.heightImage });
      return <GameItem game={game} order={order} onTap={onTap} />;
    },
    [order, onTap, drawn],
  );
  return (
    <div className={css.covers}>
      <LongList
        items={useDrawnLater(items)}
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

type Shape = Pick<GameState, 'widthImage' | 'heightImage'>;

const keyOf = ({ id, urlThumb }: StoredGame): string => `${id} ${urlThumb}`;

/**
 * The sizes of new covers become known while somebody may look at them. As long as the shelf is in sight,
 * covers that were drawn keep their shape, so that nothing moves.
 */
function useDrawnShapes(): Map<string, Shape> {
  const { visibility } = useApp();
  const [drawn, setDrawn] = useState(() => new Map<string, Shape>());
  useEffect(
    () => visibility.subscribe(() => visibility.isCovered && setDrawn(new Map())),
    [visibility],
  );
  return drawn;
}
