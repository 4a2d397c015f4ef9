/*
 * Draws two lists of games, the shelf of shame and the much played ones, as strips of covers that
 * scroll sideways. Both read the same view model and leave the drawing to ListOfGamesSpace, which
 * lets the virtualizer tell which covers are near the visible part and places them by their
 * offset. A tap on a cover opens its game.
 */
import { useVirtualizer } from '@tanstack/react-virtual';
import { clsx } from 'clsx';
import { useRef } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { StoredGame } from '#/models/game_state';
import css from '#/ui/dashboard/list_of_games_space.module.css';
import { Chip } from '#/ui/dashboard/play_items';
import { ListOfGamesSpaceContainerViewModel } from '#/ui/dashboard/viewmodels/list_of_games_space_container_view_model';
import { openGame } from '#/ui/game_show/open_game';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Space, Strip } from '#/ui/widgets/frames/space';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/** Owned games that were never played. */
export function ShelfOfShameSpace() {
  const { texts } = useApp();
  const { shelfOfShameGames: games } = useViewModel(ListOfGamesSpaceContainerViewModel);
  const count = texts.replaceText('count_games', '0', games.length);
  return <ListOfGamesSpace title={`${texts.text('shelf_of_shame')} (${count})`} games={games} />;
}

export function TenMorePlayedSpace() {
  const { texts } = useApp();
  const { tenMorePlayedGames } = useViewModel(ListOfGamesSpaceContainerViewModel);
  return (
    <ListOfGamesSpace hasPlays title={texts.text('ten_more_played')} games={tenMorePlayedGames} />
  );
}

/**
 * In pixels, for the virtualizer's estimate as well as for the style of each item. Nothing
 * measures the items once they are drawn, so a second number for either would make covers overlap
 * or drift apart.
 */
const width = 120;
type Props = { title: string; games: readonly StoredGame[]; hasPlays?: boolean };

/** A strip of covers. A shelf may hold hundreds: only those near the screen are drawn. */
function ListOfGamesSpace({ title, games, hasPlays = false }: Props) {
  const app = useApp();
  const strip = useRef<HTMLDivElement>(null);
  // Covers start at multiples of 132, which is the width of 120 and the gap of 12: index 3 lies at
  // 396. Three games take 3 × 120 + 2 × 12 = 384 in total, as no gap follows the last.
  const virtualizer = useVirtualizer({
    horizontal: true,
    count: games.length,
    getScrollElement: () => strip.current,
    estimateSize: () => width,
    gap: 12,
  });
  // Below the hooks, which React needs in the same order at every drawing. An empty list leaves no
  // title behind either.
  if (games.length === 0) return null;
  return (
    <Space title={title}>
      <Strip ref={strip}>
        <List disablePadding style={{ width: virtualizer.getTotalSize() }} className={css.games}>
          {virtualizer.getVirtualItems().map(({ index, start }) => {
            // The cast holds because `count` is the length of this same array.
            const game = games[index] as StoredGame;
            return (
              <li key={game.id} style={{ left: start, width }}>
                <GameSpaceItem game={game} hasPlays={hasPlays} onTap={() => openGame(app, game)} />
              </li>
            );
          })}
        </List>
      </Strip>
    </Space>
  );
}

type ItemProps = { game: StoredGame; hasPlays: boolean; onTap: () => void };

/**
 * The badge is drawn just for a strip with `hasPlays`. A game without `countPlays` then shows ×0.
 */
function GameSpaceItem({ game, hasPlays, onTap }: ItemProps) {
  const { texts } = useApp();
  return (
    <ButtonBase onClick={onTap} className={css.game}>
      <div className={css.cover}>
        <BoardGameImage game={game} radius={0} />
        {hasPlays && (
          <div className={css.plays}>
            <Chip>×{game.countPlays ?? 0}</Chip>
          </div>
        )}
      </div>
      <Typography variant="small" component="span" className={clsx('twoLines', css.name)}>
        {noInfoIfIsEmpty(texts, game.name)}
      </Typography>
    </ButtonBase>
  );
}
