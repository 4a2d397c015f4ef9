/*
 * Shows games grouped under headings of their weight class, in one long list. The tab adds a share
 * button above that list, or offers to select games when there are none. The list can also be used
 * without the tab, and then `onTap` decides whether its games are buttons. Headings and games
 * travel together as rows of one flat array, told apart by their `type`.
 */
import { type ReactNode, useMemo } from 'react';
import { useApp } from '#/app/app';
import { toDecimalText } from '#/extensions/double';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { ComplexGameState } from '#/models/complex_game_state';
import { GameState, type StoredGame } from '#/models/game_state';
import css from '#/ui/widgets/competition/games_tab.module.css';
import { Button } from '#/ui/widgets/elements/buttons';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { ComplexGameCategoryItem } from '#/ui/widgets/games/complex_game_category_item';
import { GamesCategorized } from '#/ui/widgets/games/games_categorized';
import { LongList } from '#/ui/widgets/lists/long_list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { ShareImagePlayerDialog } from '#/ui/widgets/pictures/share_image_player_dialog';

type Props = {
  games: readonly StoredGame[];
  complexGames: readonly ComplexGameState[];
  /** The title of the picture of the games that can be shared. */
  title: string;
  subtitle: string;
  onAddGames: () => void;
  onOpenGame: (game: GameState) => void;
  /** Says more of a game than its weight. */
  children?: (game: GameState) => ReactNode;
};

/** The games of a league or a game night, with what a place in them is worth. */
export function GamesTab({
  games,
  complexGames,
  title,
  subtitle,
  onAddGames,
  onOpenGame,
  children,
}: Props) {
  const { navigator, texts } = useApp();
  // Without games there is nothing to sort or share, so the invitation to select some replaces the
  // whole tab. `useApp` has to stay above this return, because hooks must run on every render.
  if (games.length === 0) {
    return (
      <Message message={texts.text('empty_message')}>
        <Button variant="contained" onClick={onAddGames}>
          {texts.text('select_games')}
        </Button>
      </Message>
    );
  }
  // `covers` can be shorter than `games`: where `toSimpleBoardGame` gives nothing, `?? []` makes
  // `flatMap` skip the game. Of three games with one such case, two covers are passed on, but
  // still all three games.
  const share = () =>
    navigator.push(ShareImagePlayerDialog, {
      covers: games.flatMap(game => GameState.toSimpleBoardGame(game) ?? []),
      games,
      title,
      subtitle,
    });
  return (
    <>
      <div className={css.share}>
        <Button onClick={share} startIcon={<Icon name="share" size={18} />}>
          {texts.text('share_image')}
        </Button>
      </div>
      <CategorizedGames games={games} complexGames={complexGames} onTap={onOpenGame}>
        {children}
      </CategorizedGames>
    </>
  );
}

type RowsProps = Pick<Props, 'complexGames' | 'children'> & {
  games: readonly GameState[];
  /** Without it the games are only to be read. */
  onTap?: (game: GameState) => void;
};

/** Games by weight class, the lightest first. */
export function CategorizedGames({ games, complexGames, onTap, children }: RowsProps) {
  // Sorted again only when one of the two arrays is a different object. A parent that builds them
  // anew on each render would cause a sort every time.
  const rows = useMemo(() => GamesCategorized.sort(games, complexGames), [games, complexGames]);
  // A missing `onTap` has two effects: the category headings get `showPoints` as false, and the
  // games are rendered as plain blocks.
  return (
    <LongList items={rows} rowHeight={rowHeight} rowKey={keyOf}>
      {row =>
        row.type === 'CATEGORY' ? (
          <ComplexGameCategoryItem category={row.category} showPoints={onTap !== undefined} />
        ) : (
          <GameMettingItem game={row.game} onTap={onTap}>
            {children?.(row.game)}
          </GameMettingItem>
        )
      }
    </LongList>
  );
}

/**
 * `LongList` gets this one height for headings and games alike, so a change to the look of either
 * has to keep to it.
 */
const rowHeight = 68;

/**
 * A category and a game can have the same id. The prefix keeps their keys apart, as in `category
 * 3` and `game 3`.
 */
const keyOf = (row: GamesCategorized) =>
  row.type === 'CATEGORY' ? `category ${row.category.id}` : `game ${row.game.id}`;

type ItemProps = Pick<RowsProps, 'onTap'> & { game: GameState; children: ReactNode };

/**
 * `children` replaces the line with the weight. As `??` is used, only null or undefined brings the
 * weight back; an empty text or false would leave the line out.
 */
function GameMettingItem({ game, onTap, children }: ItemProps) {
  const { texts } = useApp();
  // A weight of 0 is treated like a missing one and shown as a dash.
  const weight = game.averageweight ? toDecimalText(texts, game.averageweight) : '–';
  const content = (
    <>
      <BoardGameImage game={game} size={54} />
      <div className="texts">
        <Typography variant="headline5" component="div" noWrap>
          {noInfoIfIsEmpty(texts, game.name)}
        </Typography>
        {children ?? (
          <Typography variant="small" component="div">
            {texts.withValue('weight', weight)}
          </Typography>
        )}
      </div>
    </>
  );

  return onTap ? (
    <ListItemButton onClick={() => onTap(game)} className={css.game}>
      {content}
    </ListItemButton>
  ) : (
    <div className={css.game}>{content}</div>
  );
}
