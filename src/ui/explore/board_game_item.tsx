import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { SearchGameType } from '#/models/enumerations';
import css from '#/ui/explore/board_game_item.module.css';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { CollectionTypeItem } from '#/ui/widgets/games/collection_indicator';
import row from '#/ui/widgets/lists/row.module.css';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';
import { Label } from '#/ui/widgets/texts/label';

/** A game in one of BGG's lists. */
export type BGGGame = Readonly<{
  id: number;
  /** For lists that can hold a game twice. */
  key?: number;
  /** Its place, in lists that have places. */
  rank?: number;
  name: string;
  yearPublished: number;
  thumbnail: string | null;
  isExpansion: boolean;
}>;

type Props = {
  game: BGGGame;
  /** The statuses of the game in the user's collection. */
  statuses: readonly SearchGameType[];
  /** The row was tapped, and the game's page is being loaded. */
  opening: boolean;
  onTap: (game: BGGGame) => void;
};

export const boardGameItemHeight = 86;

export function BoardGameItem({ game, statuses, opening, onTap }: Props) {
  const texts = useTexts();
  const { rank, name, thumbnail, isExpansion } = game;
  const year = BoardGameRef.getYear(game);
  return (
    <ListItemButton busy={opening} onClick={() => onTap(game)} className={row.pictured}>
      {rank !== undefined && <span className={clsx('title', css.place)}>{rank}</span>}
      <BoardGameThumbImage url={thumbnail} name={name} size={70} />
      <div className={row.texts}>
        <b className="headline5 twoLines">{noInfoIfIsEmpty(texts, name)}</b>
        <div className={row.line}>
          {year && <span className="small">{year}</span>}
          {isExpansion && <Label nano>{texts.text('expansion')}</Label>}
          {statuses.map(type => (
            <CollectionTypeItem key={type} type={type} iconSize={12} padding={4} />
          ))}
        </div>
      </div>
    </ListItemButton>
  );
}
