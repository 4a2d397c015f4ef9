import { Box } from '@mui/material';
import { useCallback } from 'react';
import type { GameFieldsType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import { GameListItem } from '#/ui/games/game_list_item';
import { LongList } from '#/ui/widgets/long_list';

export type GamesProps = {
  games: readonly GameState[];
  order: GameFieldsType;
  onTap: (game: GameState) => void;
};

/** Every game of the collection has one. */
export const keyOf = ({ id }: GameState): number => id ?? 0;

export function GamesRows({ games, order, onTap }: GamesProps) {
  const draw = useCallback(
    (game: GameState) => <GameListItem game={game} order={order} onTap={onTap} />,
    [order, onTap],
  );
  return (
    <Box sx={{ maxWidth: 720, mx: 'auto' }}>
      <LongList items={games} rowHeight={76} rowKey={keyOf}>
        {draw}
      </LongList>
    </Box>
  );
}
