import { CircularProgress, ListItemButton } from '@mui/material';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { SearchGameType } from '#/models/enumerations';
import { CollectionTypeItem } from '#/ui/widgets/collection_indicator';
import { Label } from '#/ui/widgets/label';
import { BoardGameThumbImage } from '#/ui/widgets/pictures';
import row from '#/ui/widgets/row.module.css';

type Props = {
  hit: BoardGameRef;
  /** Arrives later than the hit, and only for the first ones. */
  details: BoardGame | undefined;
  /** What the game is in the user's collection. */
  statuses: readonly SearchGameType[];
  /** The row was tapped, and the game's page is being loaded. */
  opening: boolean;
  onTap: (hit: BoardGameRef) => void;
};

/** A game that was found on BGG. */
export function BoardGameSearchItem({ hit, details, statuses, opening, onTap }: Props) {
  const texts = useTexts();
  const year = BoardGameRef.getYear(hit);
  return (
    <ListItemButton onClick={() => onTap(hit)} sx={style}>
      <BoardGameThumbImage url={details?.thumbnail ?? null} size={70} />
      <div className={row.texts}>
        <b className={`headline5 ${row.twoLines}`}>{noInfoIfIsEmpty(texts, hit.name)}</b>
        <div className={row.line}>
          {year && <span className="small">{year}</span>}
          {details && BoardGame.isExpansion(details) && (
            <Label nano>{texts.text('expansion')}</Label>
          )}
          {statuses.map(type => (
            <CollectionTypeItem key={type} type={type} iconSize={12} padding={4} />
          ))}
        </div>
      </div>
      {opening && <CircularProgress size={24} aria-label={texts.text('loading')} />}
    </ListItemButton>
  );
}

const style = { gap: 2, px: 2, py: 1, color: 'text.secondary' };
