/*
 * Draws one game as a row: its picture, its name, and below it a line with plays, collection types
 * and the value that the list is sorted by. GamesRows gives each row the same height of 76, so
 * name and plays are kept to one line each.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { GameFieldsType } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import { sortLabel } from '#/ui/games/viewmodels/sort_label';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { CollectionTypeItem } from '#/ui/widgets/games/collection_indicator';
import row from '#/ui/widgets/lists/row.module.css';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/**
 * The order does not sort anything here; it only decides which label and which count show.
 */
type Props = { game: GameState; order: GameFieldsType; onTap: (game: GameState) => void };

/** A game of the collection as a row. */
export function GameListItem({ game, order, onTap }: Props) {
  const texts = useTexts();
  // The short form, because the label shares its line with the plays and the icons. Sorted by
  // COUNT_PLAYS, the row leaves out its own count; in other orders a missing count reads as 0.
  const label = sortLabel(texts, game, order, { short: true });
  return (
    <ListItemButton onClick={() => onTap(game)} className={row.pictured}>
      <BoardGameImage game={game} size={60} />
      <div className={row.texts}>
        <b className="headline5 oneLine">{noInfoIfIsEmpty(texts, game.name)}</b>
        <div className={row.line}>
          {order !== 'COUNT_PLAYS' && (
            <span className="small oneLine">
              {texts.replaceText('count_plays', '0', game.countPlays ?? 0)}
            </span>
          )}
          {GameState.getSearchGameType(game).map(type => (
            <CollectionTypeItem key={type} type={type} iconSize={12} padding={4} />
          ))}
          {label && <small className={clsx('nano', row.end, row.label)}>{label}</small>}
        </div>
      </div>
    </ListItemButton>
  );
}
