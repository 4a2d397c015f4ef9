import { ListItemButton, type SxProps, type Theme } from '@mui/material';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { GameFieldsType } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import { sortLabel } from '#/ui/games/viewmodels/sort_label';
import { CollectionTypeItem } from '#/ui/widgets/collection_indicator';
import { BoardGameImage } from '#/ui/widgets/pictures';

type Props = { game: GameState; order: GameFieldsType; onTap: (game: GameState) => void };

/** A game of the collection as a row. */
export function GameListItem({ game, order, onTap }: Props) {
  const texts = useTexts();
  const label = sortLabel(texts, game, order, { short: true });
  return (
    <ListItemButton onClick={() => onTap(game)} sx={style}>
      <BoardGameImage game={game} size={60} />
      <div>
        <b>{noInfoIfIsEmpty(texts, game.name)}</b>
        <div>
          {order !== 'COUNT_PLAYS' && (
            <span>{texts.replaceText('count_plays', '0', game.countPlays ?? 0)}</span>
          )}
          {GameState.getSearchGameType(game).map(type => (
            <CollectionTypeItem key={type} type={type} iconSize={12} padding={4} />
          ))}
          {label && <small>{label}</small>}
        </div>
      </div>
    </ListItemButton>
  );
}

/** One style for the whole row: a fast swipe draws dozens of them. */
const style: SxProps<Theme> = theme => ({
  gap: 2,
  px: 2,
  py: 1,
  color: theme.palette.text.secondary,
  '& > div': { display: 'grid', gap: '4px', flex: 1, minWidth: 0 },
  '& > div > div': {
    display: 'flex',
    alignItems: 'center',
    gap: '4px',
    minWidth: 0,
    minHeight: 20,
  },
  '& b': {
    ...theme.typography.headline5,
    overflow: 'hidden',
    textOverflow: 'ellipsis',
    whiteSpace: 'nowrap',
  },
  '& small': {
    ...theme.typography.nano,
    marginLeft: 'auto',
    padding: '2px 6px',
    borderRadius: '4px',
    color: '#000000',
    backgroundColor: '#cfd8dc',
    whiteSpace: 'nowrap',
  },
  '& > div > div > span': { ...theme.typography.small, marginRight: '4px', whiteSpace: 'nowrap' },
});
