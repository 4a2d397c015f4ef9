/*
 * Draws the games as rows of one fixed height, keyed by id, and holds the props and the delayed
 * list that the covers use as well.
 */
import { useCallback, useDeferredValue } from 'react';
import type { GameFieldsType } from '#/models/enumerations';
import type { GameState, StoredGame } from '#/models/game_state';
import { GameListItem } from '#/ui/games/game_list_item';
import css from '#/ui/games/games_rows.module.css';
import { LongList } from '#/ui/widgets/lists/long_list';

export type GamesProps = {
  games: readonly StoredGame[];
  order: GameFieldsType;
  onTap: (game: GameState) => void;
};

/** A tap on the section is answered before hundreds of covers are drawn. */
export const useDrawnLater = (games: readonly StoredGame[]) => useDeferredValue(games, none);
/**
 * The first render gets this empty list, and React then draws the real games in a deferred render.
 */
const none: readonly StoredGame[] = [];

export function GamesRows({ games, order, onTap }: GamesProps) {
  // Stays the same function until order or onTap changes, so other renders hand LongList nothing
  // new to draw with.
  const draw = useCallback(
    (game: GameState) => <GameListItem game={game} order={order} onTap={onTap} />,
    [order, onTap],
  );
  return (
    <div className={css.rows}>
      <LongList items={useDrawnLater(games)} rowHeight={76} rowKey={({ id }) => id}>
        {draw}
      </LongList>
    </div>
  );
}
