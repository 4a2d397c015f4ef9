/*
 * Draws a long list of BGG games under a count, joining each game with its statuses in the user's
 * collection. The statuses come from a view model and the games from the caller, and a tap goes
 * through the shared opening hook, which also tells which row is busy.
 */
import { useCallback, useMemo } from 'react';
import { useViewModel } from '#/app/use_view_model';
import { type BGGGame, BoardGameItem, boardGameItemHeight } from '#/ui/explore/board_game_item';
import { CountedList } from '#/ui/explore/counted_list';
import { CollectionStatusesViewModel } from '#/ui/explore/viewmodels/collection_statuses';
import { useOpenBGGGame } from '#/ui/game_show/open_bgg_game';
import { LongList } from '#/ui/widgets/lists/long_list';

type Props = {
  games: readonly BGGGame[];
  /** How many there are, in words. */
  count: string;
};

/** Games of BGG, each with what it is in the user's collection. A tap leads to its page. */
export function BoardGames({ games, count }: Props) {
  const { bggIdGamesInCollection } = useViewModel(CollectionStatusesViewModel);
  const { opening, open } = useOpenBGGGame();
  // Turns the pairs into a map from game id to statuses, so that drawing a row needs one lookup
  // instead of a search through the collection.
  const statusesOf = useMemo(
    () => new Map(bggIdGamesInCollection.map(({ first, second }) => [first, second])),
    [bggIdGamesInCollection],
  );
  // Stays the same function until the statuses, the opening game or open changes, so a render for
  // another reason does not give the list a new way to draw.
  const draw = useCallback(
    (game: BGGGame) => (
      <BoardGameItem
        game={game}
        statuses={statusesOf.get(game.id) ?? []}
        opening={opening === game.id}
        onTap={({ id }) => open(id)}
      />
    ),
    [statusesOf, opening, open],
  );
  // A row is keyed by its own key if it has one, otherwise by its id: { id: 5 } gives 5 and { id:
  // 5, key: 12 } gives 12.
  return (
    <CountedList count={count}>
      <LongList items={games} rowHeight={boardGameItemHeight} rowKey={({ id, key = id }) => key}>
        {draw}
      </LongList>
    </CountedList>
  );
}
